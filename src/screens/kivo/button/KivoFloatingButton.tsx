import {lazy, Suspense, useEffect, useEffectEvent, useRef, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {GestureDetector} from 'react-native-gesture-handler'
import Animated from 'react-native-reanimated'
import {useVehicles} from '@/api/vehicles'
import {Touch} from '@/components/Touch'
import {useStateFor} from '@/components/useStateFor'
import {useCurrentRoute} from '@/navigation/useCurrentRoute'
import {pickActiveVehicle} from '@/region'
import {useFirstLook} from '@/screens/home/firstLook'
import {useAuthStore} from '@/stores/auth'
import {useSelectedVehicleStore} from '@/stores/selectedVehicle'
import {useKivoSummary} from '../useKivoSummary'
import {useMoodText} from '../useMoodText'
import {Bubble, Tab} from './ButtonLook'
import {BOX} from './dock'
import {Hint, useHint} from './Hint'
import {useDock} from './useDock'

// Loads with all that Kivo needs, which the app's start can do without.
const KivoQuickPopover = lazy(async () => ({default: (await import('../kivo')).KivoQuickPopover}))

/** Screens on which the button would be in the way. */
const HIDDEN_ON = ['KivoChat', 'OBDDashboard', 'DrivingMode', 'CarMode']

/** Where a start leads. Home is to be drawn before the button. */
const AT_START: readonly unknown[] = [undefined, 'Tabs', 'Dashboard']

/** Keeps Kivo a tap away on every screen, as soon as there is a vehicle to speak of. */
export function KivoFloatingButton() {
  const isSignedIn = useAuthStore(({token}) => token !== null)
  const {data: vehicles} = useVehicles({enabled: isSignedIn})
  const selected = useSelectedVehicleStore(({selectedVehicleId}) => selectedVehicleId)
  const vehicleId = isSignedIn ? pickActiveVehicle(vehicles, [selected])?.id : undefined
  const isAtStart = AT_START.includes(useCurrentRoute())
  const isHomeDrawn = useFirstLook(({isOver}) => isOver)
  return vehicleId && (isHomeDrawn || !isAtStart) ? <Button vehicleId={vehicleId} /> : null
}

function Button({vehicleId}: {vehicleId: number}) {
  const route = useCurrentRoute()

  const [isWanted, setWanted] = useState(false)
  // Closed when the screen changes: one that a tapped notification opens would lie beneath it.
  const [isOpen, setOpen] = useStateFor(route, () => false)
  const hint = useHint(route === 'Dashboard')
  const {isDocked, side, ...dock} = useDock(isOpen || hint.isShown)
  // On the next screen it would lie over what the user is about to read or fill in.
  const putAway = useEffectEvent(dock.putAway)
  // biome-ignore lint/correctness/useExhaustiveDependencies: whenever the screen changes
  useEffect(() => putAway(), [route])
  // The button that the hint speaks of comes out of its dock, so that one tap on it is enough.
  const comeOut = useEffectEvent(dock.undock)
  useEffect(() => {
    if (hint.isShown) comeOut()
  }, [hint.isShown])
  const summary = useKivoSummary(vehicleId)
  const {mood} = summary
  const moodText = useMoodText(vehicleId, summary)
  const [seenMood, setSeenMood] = useState<typeof mood>()

  // Without a finger nothing has to be pulled out first: neither a screen reader nor a key can miss the button.
  const isTouched = useRef(false)

  function press(): void {
    if (dock.isDragged()) return
    setWanted(true)
    const byFinger = isTouched.current
    isTouched.current = false
    if (isDocked && byFinger) dock.undock()
    else setOpen(true)
  }

  const isAlerting = (mood === 'urgent' || mood === 'warn') && mood !== seenMood
  return (
    <>
      {!isOpen && !HIDDEN_ON.includes(route ?? '') && (
        <View style={styles.screen}>
          {hint.isShown && <Hint side={side} style={dock.style} onClose={hint.dismiss} />}
          <GestureDetector gesture={dock.drag}>
            <Animated.View style={[styles.box, dock.style]}>
              <Touch
                label={`Kivo. ${moodText}`}
                onPressIn={({nativeEvent}) => {
                  isTouched.current = !('key' in nativeEvent)
                  if (hint.isShown) hint.dismiss()
                  setSeenMood(mood)
                }}
                onPress={press}
                style={styles.box}
              >
                {isDocked ? (
                  <Tab mood={mood} side={side} />
                ) : (
                  <Bubble mood={mood} isAlerting={isAlerting} />
                )}
              </Touch>
            </Animated.View>
          </GestureDetector>
        </View>
      )}
      {isWanted && (
        <Suspense>
          <KivoQuickPopover visible={isOpen} onClose={() => setOpen(false)} vehicleId={vehicleId} />
        </Suspense>
      )}
    </>
  )
}

const styles = StyleSheet.create({
  // The docked button reaches over its edge.
  screen: {...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'box-none'},
  box: {position: 'absolute', width: BOX, height: BOX},
})
