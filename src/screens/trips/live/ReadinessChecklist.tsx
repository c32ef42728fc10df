import {StyleSheet, View} from 'react-native'
import {Button} from '@/components/buttons/Button'
import {IconText} from '@/components/icons/IconText'
import {LineIcon} from '@/components/icons/LineIcon'
import {useTone} from '@/components/ink'
import {space} from '@/components/look'
import {FadeSlideIn} from '@/components/motion/FadeSlideIn'
import {Fold} from '@/components/page/Fold'
import {Text} from '@/components/Text'
import {type TextKey, useT} from '@/i18n'
import {openBatterySettings, openLocationSettings, type Readiness} from '@/services/gps/recorder'
import {openAppSettings} from './recording'

type Check = {
  field: keyof Readiness
  label: TextKey
  fixLabel: TextKey
  onFix(): void
  /** Recommended rather than required. */
  advisory?: boolean
}

const CHECKS: readonly Check[] = [
  {
    field: 'foreground',
    label: 'gps_trips.check_location_perm',
    fixLabel: 'gps_trips.grant',
    onFix: openAppSettings,
  },
  {
    field: 'locationEnabled',
    label: 'gps_trips.check_location_enabled',
    fixLabel: 'gps_trips.turn_on',
    onFix: openLocationSettings,
  },
  {
    field: 'background',
    label: 'gps_trips.check_always_allow',
    fixLabel: 'gps_trips.grant',
    onFix: openAppSettings,
    advisory: true,
  },
  {
    field: 'batteryOptimized',
    label: 'gps_trips.check_battery_opt',
    fixLabel: 'gps_trips.open',
    onFix: openBatterySettings,
    advisory: true,
  },
]

/** What the phone must still allow for trips to be recorded reliably. */
export function ReadinessChecklist({r}: {r: Readiness}) {
  const t = useT()
  const missing = CHECKS.filter(({field}) => !r[field]).length
  if (!missing) {
    return (
      <IconText kind="small" tone="success" icon="check">
        {t('gps_trips.ready_best')}
      </IconText>
    )
  }
  return (
    <Fold
      style={styles.fold}
      head={
        <IconText bold kind="small" tone="warning" icon="exclamation-triangle">
          {t('gps_trips.permissions_missing_summary', {count: missing})}
        </IconText>
      }
    >
      <FadeSlideIn duration={200} distance={6} style={styles.checks}>
        <Text bold kind="caption" tone="quiet">
          {t('gps_trips.permissions_header')}
        </Text>
        {CHECKS.map(({field, ...check}) => (
          <CheckRow key={field} ok={r[field]} {...check} />
        ))}
      </FadeSlideIn>
    </Fold>
  )
}

type RowProps = Omit<Check, 'field'> & {ok: boolean}

function CheckRow({ok, label, fixLabel, onFix, advisory}: RowProps) {
  const t = useT()
  const tone = ok ? 'success' : advisory ? 'warning' : 'error'
  const color = useTone(tone)
  const mark = ok ? 'check' : advisory ? 'exclamation' : 'times'
  return (
    <View style={[styles.line, styles.check]}>
      <LineIcon kind="small" name={mark} size={12} color={color} />
      <Text kind="small" style={styles.words}>
        {t(label)}
      </Text>
      {!ok && <Button small color={color} label={t(fixLabel)} onPress={onFix} />}
    </View>
  )
}

const styles = StyleSheet.create({
  line: {flexDirection: 'row', gap: space.s},
  words: {flex: 1},
  // Its head brings room of its own.
  fold: {marginHorizontal: -space.l},
  checks: {gap: space.s, paddingHorizontal: space.l},
  check: {alignItems: 'center'},
})
