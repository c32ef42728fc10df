import {useNavigation} from '@react-navigation/native'
import {StyleSheet, View} from 'react-native'
import {Button} from '@/components/buttons/Button'
import {RowButton} from '@/components/buttons/RowButton'
import {space} from '@/components/look'
import {useT} from '@/i18n'
import type {RootRoutes} from '@/navigation/routes'
import {useLetterSize} from '@/platform/letters'
import {useAuthStore} from '@/stores/auth'
import {useColors} from '@/stores/theme'
import {exportSessionLog} from './exportSessionLog'

/** What there is to see without an adapter, and the tools of those who look into a connection. */
export function OtherWays({
  vehicleId = 0,
  vehicleName = '',
  purpose,
}: NonNullable<RootRoutes['OBDSetup']>) {
  const t = useT()
  const navigation = useNavigation()
  const {primary} = useColors()
  const mayExport = useAuthStore(({user}) => user?.can_export_obd_log === true)
  const equal = {flexGrow: 1, flexBasis: 130 * useLetterSize()}
  const named = {vehicleId, vehicleName}
  const isForDriving = purpose !== 'diagnostics'

  return (
    <>
      {isForDriving && (
        <RowButton
          icon="tachometer-alt"
          iconColor={primary}
          title={t('obd.gps_only_entry')}
          subtitle={t('obd.gps_only_entry_desc')}
          disabled={!vehicleId}
          onPress={() => navigation.navigate('OBDDashboard', {...named, startMode: 'gauge'})}
        />
      )}
      <View style={styles.row}>
        <Button
          small
          kind="secondary"
          icon="route"
          label={t('gps_trips.title')}
          disabled={!vehicleId}
          onPress={() => navigation.navigate('GpsTrips', named)}
          style={equal}
        />
        <Button
          small
          kind="secondary"
          icon="history"
          label={t('obd.connection_history_short')}
          disabled={!vehicleId}
          onPress={() => navigation.navigate('ObdReport', named)}
          style={equal}
        />
        {mayExport && (
          <Button
            small
            kind="secondary"
            icon="share-alt"
            label={t('obd.export_log')}
            onPress={() => exportSessionLog({vehicle: vehicleName})}
            style={equal}
          />
        )}
      </View>
      {mayExport && isForDriving && (
        <Button
          small
          kind="secondary"
          label={t('obd.demo_start')}
          onPress={() =>
            navigation.navigate('OBDDashboard', {
              ...named,
              deviceName: t('obd.demo_device_name'),
              demo: true,
            })
          }
        />
      )}
    </>
  )
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', flexWrap: 'wrap', gap: space.s},
})
