import {useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import {Ground} from '@/components/cards/Ground'
import {Icon} from '@/components/icons/Icon'
import {radius, space, TOUCH} from '@/components/look'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {useBriefly} from '@/components/useBriefly'
import {useStateFor} from '@/components/useStateFor'
import {translate, useT} from '@/i18n'
import {navigationRef} from '@/navigation/ref'
import {useCurrentRoute} from '@/navigation/useCurrentRoute'
import {useObdSessionStore} from '@/stores/obdSession'
import {isLinked, isRestoring, linkToast} from './linkToast'
import {Toast} from './Toast'
import {useAboveTabs} from './useAboveTabs'

const GREEN = '#22C55E'
const AMBER = '#F59E0B'
const GREY = '#94A3B8'

/** Says on every screen what the link to the car is doing. */
export function ObdSessionBanner() {
  const {top} = useSafeAreaInsets()
  return (
    <>
      <View style={[styles.place, {top: top + space.s}]}>
        <View style={styles.toast}>
          <LinkToast />
        </View>
        <SharedWarning />
      </View>
      <LinkPill />
    </>
  )
}

function LinkToast() {
  const [said, say, hide] = useBriefly<{text: string; edge: string}>()
  useEffect(
    () =>
      useObdSessionStore.subscribe((now, before) => {
        const toast = linkToast(before, now)
        if (!toast) return
        const {key, params, isGood, ms} = toast
        say({text: translate(key, params), edge: isGood ? GREEN : GREY}, ms)
      }),
    [say],
  )
  return (
    said && (
      <Toast edge={said.edge} onPress={hide}>
        {said.text}
      </Toast>
    )
  )
}

const READ_MS = 8000

/** Warns that another phone reads the same car. Once closed, it comes back only for yet another phone. */
function SharedWarning() {
  const t = useT()
  const other = useObdSessionStore(({sharedByOtherDevice}) => sharedByOtherDevice)
  const [isRead, setRead] = useStateFor(`${other?.deviceName} ${other?.since}`, () => false)
  const isOverGauges = useCurrentRoute() === 'OBDDashboard'
  useEffect(() => {
    // Whoever drives needs what lies below, and has no hand free to close it.
    if (!isOverGauges) return
    const timer = setTimeout(() => setRead(true), READ_MS)
    return () => clearTimeout(timer)
  }, [isOverGauges, setRead])
  if (!other || isRead) return null
  return (
    <Touch onPress={() => setRead(true)} style={styles.wide}>
      <Ground color="#78350f" role="alert" style={styles.warning}>
        <Icon name="exclamation-triangle" size={15} color={AMBER} />
        <Text kind="small" color="#ffffff" style={styles.words}>
          {t('obd.shared_device_warning', {name: other.deviceName})}
        </Text>
        <Icon name="times" size={14} color="#ffffff" />
      </Ground>
    </Touch>
  )
}

/** Screens that say it themselves, or have something to tap where it would lie. */
const QUIET_ROUTES = [
  'OBDSetup',
  'OBDDashboard',
  'OBDTechnical',
  'ObdSystemHealth',
  'NfcSetup',
  'KivoChat',
  'Dossier',
]

/** Forms, whose fields it would cover. */
const FORM = /^(Add|Edit)/

function LinkPill() {
  const t = useT()
  const bottom = useAboveTabs()
  const route = useCurrentRoute() ?? ''
  const linked = useObdSessionStore(isLinked)
  const restoring = useObdSessionStore(isRestoring)
  const name = useObdSessionStore(({vehicleName}) => vehicleName)
  // Home's own card says that the car is linked, but not that the link is being restored.
  const isSaid = QUIET_ROUTES.includes(route) || (route === 'Dashboard' && !restoring)
  if (!(linked || restoring) || isSaid || FORM.test(route)) return null

  const color = restoring ? AMBER : GREEN
  function open() {
    const {vehicleId, vehicleName} = useObdSessionStore.getState()
    navigationRef.navigate('OBDSetup', {
      vehicleId: vehicleId ?? 0,
      vehicleName: vehicleName ?? '',
    })
  }
  return (
    <View style={[styles.place, styles.line, {bottom}]}>
      <View style={styles.rest} />
      <Touch onPress={open} style={styles.target}>
        <Ground color="#0f172a" style={[styles.pill, {borderColor: color}]}>
          <View style={[styles.dot, {backgroundColor: color}]} />
          <Text bold kind="small" color="#ffffff" numberOfLines={2} style={styles.name}>
            {restoring
              ? t('obd.banner_reconnecting')
              : t('obd.banner_connected', {name: name || 'OBD2'})}
          </Text>
          <Icon name="chevron-right" size={11} color="#ffffff" />
        </Ground>
      </Touch>
      <View style={[styles.rest, styles.besideAdd]} />
    </View>
  )
}

/** Room for a screen's header: the warning stands below it, with a toast or without. */
const HEADER = 56

const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    left: space.l,
    right: space.l,
    alignItems: 'center',
    pointerEvents: 'box-none',
  },
  toast: {minHeight: HEADER, paddingBottom: space.s, pointerEvents: 'box-none'},
  wide: {width: '100%', maxWidth: 520},
  warning: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.m,
    padding: space.m,
    borderRadius: radius.m,
  },
  words: {flex: 1},
  // In the middle, but never over the button that adds to a list.
  line: {flexDirection: 'row'},
  rest: {flex: 1, pointerEvents: 'none'},
  besideAdd: {minWidth: 64},
  target: {flexShrink: 1},
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.s,
    minHeight: TOUCH - 8,
    paddingHorizontal: 14,
    paddingVertical: space.xs,
    borderWidth: 1,
    borderRadius: radius.round,
  },
  dot: {width: 9, height: 9, borderRadius: 5},
  name: {flexShrink: 1, maxWidth: 260},
})
