import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {Button} from '@/components/buttons/Button'
import {Ground} from '@/components/cards/Ground'
import {IconText} from '@/components/icons/IconText'
import {radius, space, tint} from '@/components/look'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {formatNumber} from '@/region'
import type {InterruptedTripInfo} from '@/services/gps/recorder'
import {SHORTEST_TRIP_KM} from '@/services/gps/recorder/tripState'
import {useColors} from '@/stores/theme'

const ACCENT = '#F97316'
const PANEL = '#2C1810'

type Props = {
  info: InterruptedTripInfo
  /** The trip's vehicle, where it isn't the one shown. */
  vehicle: string | null
  onResume(): Promise<unknown>
  onSave(): Promise<unknown>
  onDiscard(): void
}

/** A trip that was cut short when the app ended: the user resumes, saves or discards it. */
export function InterruptedTripBanner({info, vehicle, onResume, onSave, onDiscard}: Props) {
  const t = useT()
  const {primary, success} = useColors()
  const [busy, setBusy] = useState<'resume' | 'save' | null>(null)
  const {canResume, distanceKm, timeSinceInterruptMin: min} = info
  const isWorthSaving = distanceKm >= SHORTEST_TRIP_KM

  async function run(action: 'resume' | 'save', work: () => Promise<unknown>) {
    setBusy(action)
    // The banner stays, so it can be tried again.
    await work().catch(() => {})
    setBusy(null)
  }

  return (
    <Ground color={PANEL} style={styles.panel}>
      <IconText bold color={ACCENT} icon="exclamation-triangle">
        {[t('gps_trips.interrupted_title'), vehicle].filter(Boolean).join(' · ')}
      </IconText>
      <Text kind="small" color="#ffffff">
        {min > 0 ? t('gps_trips.interrupted_body_ago', {min}) : t('gps_trips.interrupted_body_now')}
      </Text>
      {distanceKm > 0 && (
        <Text bold kind="small" color="#ffffff">
          {t('gps_trips.interrupted_recorded', {km: formatNumber(distanceKm, 1)})}
        </Text>
      )}
      <View style={styles.buttons}>
        {canResume && (
          <Button
            small
            color={primary}
            label={t('gps_trips.resume')}
            busy={busy === 'resume'}
            disabled={busy !== null}
            onPress={() => run('resume', onResume)}
            style={styles.button}
          />
        )}
        {isWorthSaving && (
          <Button
            small
            color={success}
            label={t('gps_trips.save_trip')}
            busy={busy === 'save'}
            disabled={busy !== null}
            onPress={() => run('save', onSave)}
            style={styles.button}
          />
        )}
        <Button
          small
          kind="secondary"
          label={t(isWorthSaving ? 'gps_trips.discard' : 'common.delete')}
          disabled={busy !== null}
          onPress={onDiscard}
          style={styles.button}
        />
      </View>
    </Ground>
  )
}

const styles = StyleSheet.create({
  panel: {
    gap: space.s,
    padding: space.m,
    borderWidth: 1,
    borderColor: tint(ACCENT, 0.5),
    borderRadius: radius.m,
  },
  buttons: {flexDirection: 'row', flexWrap: 'wrap', gap: space.s},
  button: {flexGrow: 1},
})
