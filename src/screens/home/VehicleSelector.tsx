import {useState} from 'react'
import {ScrollView, StyleSheet} from 'react-native'
import {fuelTypeMeta, vehicleIcon, vehicleName} from '@/api/vehicleFacts'
import type {Vehicle} from '@/api/vehicles'
import {Card} from '@/components/Card'
import {Ground} from '@/components/Ground'
import {Icon} from '@/components/Icon'
import {useTone} from '@/components/ink'
import {CONTENT_WIDTH, radius, space} from '@/components/look'
import {Overlay} from '@/components/Overlay'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {useT} from '@/i18n'
import {countryFlagEmoji} from '@/region'
import {useColors} from '@/stores/theme'
import {useVehicleData} from './useVehicleData'

type Props = {
  vehicles: readonly Vehicle[]
  selected: Vehicle
  onSelect(id: number): void
}

/** Whose figures these are, and the way to those of another. */
export function VehicleSelector({vehicles, selected, onSelect}: Props) {
  const t = useT()
  const {surface, border} = useColors()
  const quiet = useTone('quiet')
  const [isOpen, setOpen] = useState(false)
  const close = () => setOpen(false)

  return (
    <>
      <Card aria-expanded={isOpen} onPress={() => setOpen(true)} style={styles.row}>
        <Name vehicle={selected} />
        <Icon name="chevron-down" size={13} color={quiet} />
      </Card>
      <Overlay visible={isOpen} onClose={close} onTapBeside={close} style={styles.screen}>
        <Ground
          role="dialog"
          aria-label={t('common.select_vehicle')}
          color={surface}
          style={[styles.list, {borderColor: border}]}
        >
          <ScrollView role="radiogroup">
            {vehicles.map(vehicle => (
              <Choice
                key={vehicle.id}
                vehicle={vehicle}
                isSelected={vehicle.id === selected.id}
                onPress={() => {
                  onSelect(vehicle.id)
                  close()
                }}
              />
            ))}
          </ScrollView>
        </Ground>
      </Overlay>
    </>
  )
}

type ChoiceProps = {vehicle: Vehicle; isSelected: boolean; onPress(): void}

function Choice({vehicle, isSelected, onPress}: ChoiceProps) {
  // Loaded while the user still chooses, it is there at once.
  useVehicleData(vehicle.id)
  return (
    <Touch role="radio" aria-checked={isSelected} onPress={onPress} style={styles.row}>
      <Name vehicle={vehicle} isSelected={isSelected} />
    </Touch>
  )
}

/** In a list, only the selected one stands out. */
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
      </Text>
      {!!flag && <Text>{flag}</Text>}
      {!!vehicle.fuel_type && <Icon name={fuel.icon} size={14} color={fuelColor} />}
    </>
  )
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-start',
    gap: space.m,
    paddingHorizontal: space.l,
    paddingVertical: space.m,
  },
  name: {flex: 1},
  screen: {alignItems: 'center', justifyContent: 'center', padding: space.l},
  list: {
    width: '100%',
    maxWidth: CONTENT_WIDTH,
    maxHeight: '100%',
    paddingVertical: space.s,
    borderWidth: 1,
    borderRadius: radius.l,
  },
})
