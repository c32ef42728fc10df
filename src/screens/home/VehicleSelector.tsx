import {StyleSheet} from 'react-native'
import {fuelTypeMeta, vehicleIcon, vehicleName} from '@/api/vehicleFacts'
import type {Vehicle} from '@/api/vehicles'
import {Card} from '@/components/cards/Card'
import {DropDown} from '@/components/choices/DropDown'
import {Chevron} from '@/components/icons/Chevron'
import {Icon} from '@/components/icons/Icon'
import {useTone} from '@/components/ink'
import {AlertDot} from '@/components/labels/AlertDot'
import {space} from '@/components/look'
import {Span, Text} from '@/components/Text'
import {useT} from '@/i18n'
import {countryFlagEmoji} from '@/region'
import {useNeedsOwner} from '@/services/obd/troubleCodes/healthNow'
import {useVehicleData} from './useVehicleData'

type Props = {
  vehicles: readonly Vehicle[]
  selected: Vehicle
  onSelect(id: number): void
}

/** Names the vehicle whose figures are shown, and lets the user choose another. */
export function VehicleSelector({vehicles, selected, onSelect}: Props) {
  const t = useT()
  const needsOwner = useNeedsOwner()
  return (
    <DropDown
      label={t('common.select_vehicle')}
      choices={vehicles}
      selectedId={selected.id}
      onSelect={onSelect}
      renderChoice={(vehicle, isSelected) => <Choice vehicle={vehicle} isSelected={isSelected} />}
    >
      {opener => (
        <Card {...opener} style={styles.card}>
          <Name vehicle={selected} />
          {vehicles.some(one => one.id !== selected.id && needsOwner(one.id)) && <AlertDot />}
          <Chevron expanded={false} />
        </Card>
      )}
    </DropDown>
  )
}

function Choice(props: {vehicle: Vehicle; isSelected: boolean}) {
  // Loaded while the user still chooses, it is there at once.
  useVehicleData(props.vehicle.id)
  const needsOwner = useNeedsOwner()
  return (
    <>
      <Name {...props} />
      {needsOwner(props.vehicle.id) && <AlertDot />}
    </>
  )
}

/** A vehicle's icons and name. `isSelected` is given in the list, where only the selected one stands out. */
function Name({vehicle, isSelected}: {vehicle: Vehicle; isSelected?: boolean}) {
  const t = useT()
  const primary = useTone('primary')
  const quiet = useTone('quiet')
  const fuel = fuelTypeMeta(vehicle)
  const fuelColor = useTone('plain', fuel.color)
  const flag = countryFlagEmoji(vehicle.market?.code ?? vehicle.country_code)
  return (
    <>
      <Icon name={vehicleIcon(vehicle)} color={isSelected === false ? quiet : primary} />
      <Text bold={isSelected !== false} tone={isSelected ? 'primary' : 'plain'} style={styles.name}>
        {vehicleName(vehicle) || t('home.vehicle_fallback', {id: vehicle.id})}
        {!!flag && <Span>{`\u00a0${flag}`}</Span>}
      </Text>
      {!!vehicle.fuel_type && <Icon name={fuel.icon} size={14} color={fuelColor} />}
    </>
  )
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.m,
    paddingHorizontal: space.l,
    paddingVertical: space.m,
  },
  name: {flex: 1},
})
