import {useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated'
import {create} from 'zustand'
import {Icon} from '@/components/icons/Icon'
import {pause} from '@/platform/pause'

const SPRING = {stiffness: 230, damping: 16, mass: 1}
const APPEAR_MS = 150
/** Long enough for the spring to settle and the mark to be seen. */
const SHOWN_MS = 600
const FADE_MS = 200

/** Counts the marks, so that each begins anew; 0 while none is shown. */
const useMark = create(() => ({shown: 0}))
let last = 0

/** Says "done" over every screen, without asking for a touch. Resolves when the mark has gone. */
export async function showSuccess(): Promise<void> {
  const shown = ++last
  useMark.setState({shown})
  await pause(SHOWN_MS + FADE_MS)
  if (shown === last) useMark.setState({shown: 0})
}

/** Draws the marks, above whatever screen is open by then. */
export function SuccessPulse() {
  const {shown} = useMark()
  return (
    shown > 0 && (
      <View style={styles.layer}>
        <Mark key={shown} />
      </View>
    )
  )
}

function Mark() {
  const size = useSharedValue(0.5)
  const opacity = useSharedValue(0)
  const shape = useAnimatedStyle(() => ({
    opacity: opacity.value,
    transform: [{scale: size.value}],
  }))
  useEffect(() => {
    size.value = withSpring(1, SPRING)
    opacity.value = withSequence(
      withTiming(1, {duration: APPEAR_MS}),
      withDelay(SHOWN_MS - APPEAR_MS, withTiming(0, {duration: FADE_MS})),
    )
  }, [size, opacity])
  return (
    <Animated.View style={[styles.mark, shape]}>
      <Icon name="check" size={34} color="#ffffff" />
    </Animated.View>
  )
}

const MARK = 72

const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    top: '40%',
    alignItems: 'center',
    pointerEvents: 'none',
  },
  mark: {
    width: MARK,
    height: MARK,
    borderRadius: MARK / 2,
    backgroundColor: '#16A34A',
    alignItems: 'center',
    justifyContent: 'center',
  },
})
