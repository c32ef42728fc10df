import {useEffect, useState} from 'react'
import {StyleSheet} from 'react-native'
import {useStore} from 'zustand'
import {Live} from '@/components/aloud/Live'
import {Button} from '@/components/buttons/Button'
import {Card} from '@/components/cards/Card'
import {LineIcon} from '@/components/icons/LineIcon'
import {space} from '@/components/look'
import {Spinner} from '@/components/states/Spinner'
import {Text} from '@/components/Text'
import {type TextKey, useT} from '@/i18n'
import {app} from '@/platform/app'
import {failed} from '@/services/obd/connection/failure'
import {type LinkState, useObdSessionStore} from '@/stores/obdSession'
import {useColors} from '@/stores/theme'
import {RepairButton} from './RepairButton'
import {REPAIRS} from './repairs'
import type {createSetup} from './setup'

type Props = {setup: ReturnType<typeof createSetup>}

/**
 * How the search goes; when something is in its way, what that is and the one thing that helps. It stands below
 * the adapters, so that none of them moves under a thumb.
 */
export function SearchStatus({setup}: Props) {
  const t = useT()
  const {primary, textSecondary} = useColors()
  const link = useObdSessionStore(session => session.link)
  const setting = useStore(setup.store)
  const {mode, chosenId, willLinkByItself, isPreparing, isAwaitingClassic, isBluetoothOff} = setting
  const search = useStore(setup.search)
  const {foundDevices, scanCooldownUntil} = search
  const seconds = useSecondsUntil(scanCooldownUntil)

  const isLe = mode === 'ble'
  const isLooking = isLe ? isPreparing : isAwaitingClassic && !setting.failure
  const isScanning = search.isScanning || (isLooking && link === 'disconnected')
  const isBusy = isScanning || link !== 'disconnected'
  // The lost link comes back by itself, but not without Bluetooth.
  const isHeldUp = isBluetoothOff && link === 'reconnecting'
  // A chosen adapter says itself why it wasn't linked.
  const notFound = isLe ? search.failure : chosenId ? null : setting.failure
  const failure = isHeldUp ? failed('obd.bluetooth_off') : isBusy ? null : notFound
  // Before Android 12, the phone's settings have no entry for Bluetooth.
  const isAboutLocation = failure?.key === 'obd.permission_denied' && app.device.apiLevel < 31
  const hint = isAboutLocation
    ? 'obd.allow_location'
    : hintOf(isScanning, willLinkByItself, !isBusy && !failure && !foundDevices.length)
  // The list of paired devices speaks for itself, and so does the one that is being linked.
  if (!isLe && !failure && (!isBusy || chosenId)) return null

  return (
    <Card style={styles.card}>
      <Live style={styles.line} role={failure ? 'alert' : 'status'} aria-live="polite">
        <LineIcon name="bluetooth-b" size={18} color={isBusy ? primary : textSecondary} />
        <Text bold={!failure} style={styles.words}>
          {failure?.message ??
            t(isScanning ? 'obd.scanning' : statusOf(link, foundDevices.length), {
              n: foundDevices.length,
            })}
        </Text>
        {isBusy && !isHeldUp && <Spinner aria-hidden />}
      </Live>
      {hint && (
        <Text kind="small" tone="quiet">
          {t(hint)}
        </Text>
      )}
      {failure && <RepairButton failure={failure} searchAgain={setup.scan} />}
      {isLe && !isBusy && (
        <Button
          kind={failure?.key && REPAIRS[failure.key] ? 'secondary' : 'primary'}
          icon="sync"
          label={seconds ? t('obd.scan_retry_cooldown', {seconds}) : t('obd.scan_retry')}
          disabled={seconds > 0}
          onPress={setup.scan}
        />
      )}
    </Card>
  )
}

function statusOf(link: LinkState, found: number): TextKey {
  if (link === 'reconnecting') return 'obd.banner_reconnecting'
  if (link !== 'disconnected') return 'obd.connecting'
  return found ? 'obd.devices_found' : 'obd.no_device_found'
}

function hintOf(isScanning: boolean, willLinkByItself: boolean, isInVain: boolean): TextKey | null {
  if (isScanning && willLinkByItself) return 'obd.auto_connect_hint'
  return isInVain ? 'obd.no_device_reassure' : null
}

/** Whole seconds, counted down to 0. */
function useSecondsUntil(moment: number | null): number {
  const [now, setNow] = useState(Date.now)
  const seconds = moment ? Math.max(0, Math.ceil((moment - now) / 1000)) : 0
  useEffect(() => {
    if (!moment) return
    setNow(Date.now())
    const timer = setInterval(() => setNow(Date.now()), 1000)
    return () => clearInterval(timer)
  }, [moment])
  return seconds
}

const styles = StyleSheet.create({
  card: {gap: space.m},
  line: {flexDirection: 'row', gap: space.m},
  words: {flex: 1},
})
