import {useNavigation} from '@react-navigation/native'
import {useEffect, useState} from 'react'
import {RowButton} from '@/components/buttons/RowButton'
import {tell} from '@/components/dialogs/dialogs'
import {useT} from '@/i18n'
import {exportSessionLog} from '@/screens/connect/exportSessionLog'
import {bleService} from '@/services/obd/bleService'
import {obdConnection} from '@/services/obd/connection'
import {isNfcSupported} from '@/services/obd/connection/vehicleTag'
import {useAuthStore} from '@/stores/auth'

type Props = {vehicleId: number; vehicleName: string; deviceName: string; isConnected: boolean}

/** Everything else that there is about the car and its adapter. */
export function Links({vehicleId, vehicleName, deviceName, isConnected}: Props) {
  const t = useT()
  const navigation = useNavigation()
  const mayExport = useAuthStore(({user}) => user?.can_export_obd_log === true)
  const hasNfc = useNfcSupported()
  const named = {vehicleId, vehicleName}

  function pairTag() {
    const bleDeviceId = bleService.getDeviceId()
    if (bleDeviceId) navigation.navigate('NfcSetup', {...named, bleDeviceId})
  }

  return (
    <>
      <RowButton
        icon="heartbeat"
        title={t('obd.sys_health_link')}
        onPress={() => navigation.navigate('ObdSystemHealth', named)}
      />
      <RowButton
        icon="list"
        title={t('obd.tech_link')}
        onPress={() => navigation.navigate('OBDTechnical', named)}
      />
      {/* Vehicle 0 is none of the account's: nothing is kept for it, and a tag would open nothing. */}
      {vehicleId !== 0 && (
        <RowButton
          icon="sync-alt"
          title={t('obd.refresh_capability')}
          onPress={refreshCapability}
        />
      )}
      {isConnected && hasNfc && vehicleId !== 0 && (
        <RowButton icon="wifi" title={t('nfc.pair_link')} onPress={pairTag} />
      )}
      {mayExport && (
        <RowButton
          icon="share-alt"
          title={t('obd.export_log')}
          onPress={() => exportSessionLog({device: deviceName})}
        />
      )}
      <RowButton
        icon="history"
        title={t('obd.connection_history_short')}
        onPress={() => navigation.navigate('ObdReport', named)}
      />
      <RowButton
        icon="route"
        title={t('obd.trips_via_gps')}
        onPress={() => navigation.navigate('GpsTrips', named)}
      />
    </>
  )
}

async function refreshCapability(): Promise<void> {
  if (obdConnection.store.getState().state !== 'connected')
    return tell('obd.refresh_capability', 'obd.tech_not_connected')
  const isRead = await obdConnection.refreshCapability()
  tell('obd.refresh_capability', isRead ? 'obd.refresh_capability_done' : 'obd.no_data_warning')
}

function useNfcSupported(): boolean {
  const [isSupported, setSupported] = useState(false)
  useEffect(() => {
    isNfcSupported().then(setSupported)
  }, [])
  return isSupported
}
