import type {NativeStackScreenProps} from '@react-navigation/native-stack'
import {useMemo} from 'react'
import {StyleSheet, View} from 'react-native'
import {vehicleName} from '@/api/vehicleFacts'
import {useVehicles, type Vehicle} from '@/api/vehicles'
import {AddButton} from '@/components/buttons/AddButton'
import {ChoiceChips} from '@/components/choices/ChoiceChips'
import {contentWide, space} from '@/components/look'
import {Page} from '@/components/page/Page'
import {PageWithoutVehicle} from '@/components/states/NoVehicle'
import {useStateFor} from '@/components/useStateFor'
import {useT} from '@/i18n'
import type {RootRoutes} from '@/navigation/routes'
import {countryFlagEmoji} from '@/region'
import {useVehicleRegionScope} from '@/stores/region'
import {useSelectedVehicleStore} from '@/stores/selectedVehicle'
import {OdometerLog} from './OdometerLog'

type Props = NativeStackScreenProps<RootRoutes, 'OdometerList'>

const ALL = 0
const NONE: readonly Vehicle[] = []

export default function OdometerListScreen({route, navigation}: Props) {
  const t = useT()
  const {data: vehicles = NONE} = useVehicles()
  const askedFor = route.params?.vehicleId
  const [filter, setFilter] = useStateFor(
    askedFor,
    () => askedFor ?? useSelectedVehicleStore.getState().selectedVehicleId ?? ALL,
  )
  // The remembered vehicle may belong to another account.
  const chosen = useMemo(() => vehicles.filter(({id}) => id === filter), [vehicles, filter])
  const vehicleId = chosen[0]?.id
  useVehicleRegionScope(vehicleId)

  if (!vehicles.length) return <PageWithoutVehicle />
  return (
    <Page>
      <View style={styles.chips}>
        <ChoiceChips
          choices={[
            {id: ALL, label: t('common.all')},
            ...vehicles.map(vehicle => ({id: vehicle.id, label: nameWithFlag(vehicle)})),
          ]}
          selectedId={vehicleId ?? ALL}
          onSelect={setFilter}
        />
      </View>
      <OdometerLog key={vehicleId} vehicles={vehicleId ? chosen : vehicles} />
      <AddButton
        label={t('odometer.add_title')}
        onPress={() => navigation.navigate('AddOdometer', {vehicleId})}
      />
    </Page>
  )
}

const nameWithFlag = (vehicle: Vehicle): string =>
  [countryFlagEmoji(vehicle.market?.code ?? vehicle.country_code), vehicleName(vehicle)]
    .filter(Boolean)
    .join(' ')

const styles = StyleSheet.create({
  chips: {...contentWide, paddingHorizontal: space.l, paddingTop: space.m},
})
