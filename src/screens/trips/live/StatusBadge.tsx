import {StyleSheet} from 'react-native'
import {Live} from '@/components/aloud/Live'
import {LineIcon} from '@/components/icons/LineIcon'
import {type Tone, useTone} from '@/components/ink'
import {radius, space} from '@/components/look'
import {Text} from '@/components/Text'
import {type TextKey, useT} from '@/i18n'
import type {GpsTripState} from '@/services/gps/recorder'

type Props = {status: GpsTripState['status']; tracking: boolean; paused: boolean}
type Badge = [label: TextKey, tone: Tone]

const OF_STATUS: Record<GpsTripState['status'], Badge> = {
  idle: ['gps_trips.status_armed_idle', 'success'],
  waiting_start: ['gps_trips.status_waiting', 'warning'],
  active: ['gps_trips.status_active', 'success'],
  waiting_stop: ['gps_trips.status_stopping', 'warning'],
}

function badgeOf({status, tracking, paused}: Props): Badge {
  // A trip that was cut short is still under way, but nobody records it.
  if (!tracking) return ['gps_trips.status_idle', 'quiet']
  return paused ? ['gps_trips.status_paused', 'warning'] : OF_STATUS[status]
}

/** What the recorder is doing. */
export function StatusBadge(props: Props) {
  const t = useT()
  const [label, tone] = badgeOf(props)
  const color = useTone(tone)
  return (
    <Live role="status" style={[styles.badge, {borderColor: color}]}>
      {tone !== 'quiet' && (
        <LineIcon
          kind="small"
          name={props.paused ? 'pause' : 'circle'}
          size={props.paused ? 10 : 8}
          color={color}
        />
      )}
      <Text bold kind="small" tone={tone} style={styles.label}>
        {t(label)}
      </Text>
    </Live>
  )
}

const styles = StyleSheet.create({
  badge: {
    flexDirection: 'row',
    maxWidth: '100%',
    gap: 6,
    paddingHorizontal: space.m,
    paddingVertical: space.xs,
    borderWidth: 1,
    borderRadius: radius.round,
  },
  label: {flexShrink: 1},
})
