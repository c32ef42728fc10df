import {StyleSheet, View} from 'react-native'
import type {IconName} from '@/components/icons/Icon'
import {LineIcon} from '@/components/icons/LineIcon'
import type {Tone} from '@/components/ink'
import {space} from '@/components/look'
import {Text} from '@/components/Text'
import {type Translate, useT} from '@/i18n'
import type {GpsTripState} from '@/services/gps/recorder'
import {silenceMs} from '@/services/gps/recorder/tripState'
import {useColors} from '@/stores/theme'

const FRESH_MS = 15_000

type Props = {state: GpsTripState; pointCount: number}

/** Whether the phone hears where it is, and how well. */
export function Diagnostics({state, pointCount}: Props) {
  const t = useT()
  const {lastTs, lastAccuracy, lastSpeedKmh} = state
  const silence = silenceMs(state)
  const accuracy = accuracyOf(lastAccuracy, t)
  return (
    <View style={styles.rows}>
      <DiagRow
        icon="satellite-dish"
        label={t('gps_trips.diag_gps_signal')}
        value={lastTs === null ? t('gps_trips.waiting_short') : timeAgo(silence, t)}
        tone={silence < FRESH_MS ? 'success' : 'warning'}
      />
      <DiagRow icon="crosshairs" label={t('gps_trips.diag_accuracy')} {...accuracy} />
      <DiagRow
        icon="tachometer-alt"
        label={t('gps_trips.diag_speed')}
        value={`${lastSpeedKmh} km/h`}
      />
      <DiagRow icon="map-pin" label={t('gps_trips.diag_points')} value={String(pointCount)} />
    </View>
  )
}

type Read = {value: string; tone?: Tone}

export function accuracyOf(metres: number | null, t: Translate): Read {
  if (metres === null) return {value: '-'}
  const say = (quality: string) => `${Math.round(metres)} m (${quality})`
  if (metres > 50) return {value: say(t('gps_trips.accuracy_weak')), tone: 'error'}
  if (metres > 20) return {value: say(t('gps_trips.accuracy_fair')), tone: 'warning'}
  return {value: say(t('gps_trips.accuracy_good')), tone: 'success'}
}

export function timeAgo(ms: number, t: Translate): string {
  const sec = Math.round(ms / 1000)
  return sec < 60
    ? t('gps_trips.seconds_ago', {sec})
    : t('gps_trips.minutes_ago', {min: Math.floor(sec / 60)})
}

type RowProps = Read & {icon: IconName; label: string}

function DiagRow({icon, label, value, tone}: RowProps) {
  const {textSecondary} = useColors()
  return (
    <View accessible style={styles.row}>
      <LineIcon kind="small" name={icon} size={12} color={textSecondary} />
      <Text kind="small" tone="quiet" style={styles.label}>
        {label}
      </Text>
      <Text bold kind="small" tone={tone} style={styles.value}>
        {value}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  rows: {gap: space.xs},
  row: {flexDirection: 'row', flexWrap: 'wrap', columnGap: space.s},
  label: {flexGrow: 1},
  value: {fontVariant: ['tabular-nums']},
})
