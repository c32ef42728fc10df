import {useNavigation} from '@react-navigation/native'
import {StyleSheet, View} from 'react-native'
import {RowButton} from '@/components/buttons/RowButton'
import {contentWide, space} from '@/components/look'
import {judgeCar} from '@/data/carVerdict'
import {useLang, useT} from '@/i18n'
import type {NamedVehicle} from '@/navigation/routes'
import {adviceOf, findingTitle, useCarNow} from '@/services/obd/troubleCodes/carCondition'
import {STATUS_LOOKS} from '../diagnose/scan/looks'

/**
 * The way to what the car complains of at this moment: the notice of a new code leads to the report, which
 * knows nothing yet of the drive that found it.
 */
export function TroubleNow(vehicle: NamedVehicle) {
  const t = useT()
  const lang = useLang()
  const navigation = useNavigation()
  const car = useCarNow(vehicle.vehicleId)
  const verdict = car && judgeCar(car)
  if (verdict?.by !== 'trouble') return null
  const {status, finding} = verdict
  return (
    <View style={styles.place}>
      <RowButton
        icon="exclamation-circle"
        iconColor={STATUS_LOOKS[status].color}
        title={finding ? findingTitle(finding, t) : t('obd.dtc_card_title')}
        subtitle={
          finding ? adviceOf(verdict, lang, t) : car?.codes.map(({code}) => code).join(', ')
        }
        onPress={() => navigation.navigate('ObdSystemHealth', vehicle)}
      />
    </View>
  )
}

const styles = StyleSheet.create({place: {...contentWide, padding: space.l, paddingBottom: 0}})
