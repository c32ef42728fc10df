import {useNavigation} from '@react-navigation/native'
import {StyleSheet, View} from 'react-native'
import {RowButton} from '@/components/buttons/RowButton'
import {contentWide, space} from '@/components/look'
import {useT} from '@/i18n'
import type {NamedVehicle} from '@/navigation/routes'
import {useLiveValues} from '@/services/obd/session/liveValues'
import {useObdSessionStore} from '@/stores/obdSession'
import {SEVERITY_COLORS} from '../diagnose/lookup/severity'

/**
 * The way to what the car complains of at this moment: the notice of a new code leads to the report, which
 * knows nothing yet of the drive that found it.
 */
export function CodesNow(vehicle: NamedVehicle) {
  const t = useT()
  const navigation = useNavigation()
  const isLinked = useObdSessionStore(
    ({isLive, vehicleId}) => isLive && vehicleId === vehicle.vehicleId,
  )
  const codes = useLiveValues(({codes: {confirmed}}) => confirmed.map(({code}) => code).join(', '))
  if (!isLinked || !codes) return null
  return (
    <View style={styles.place}>
      <RowButton
        icon="exclamation-circle"
        iconColor={SEVERITY_COLORS.critical}
        title={t('obd.dtc_card_title')}
        subtitle={codes}
        onPress={() => navigation.navigate('ObdSystemHealth', vehicle)}
      />
    </View>
  )
}

const styles = StyleSheet.create({place: {...contentWide, padding: space.l, paddingBottom: 0}})
