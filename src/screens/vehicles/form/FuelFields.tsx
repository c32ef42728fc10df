import {isElectric} from '@/api/vehicleFacts'
import {ChoiceChips} from '@/components/choices/ChoiceChips'
import {DecimalInput} from '@/components/form/DecimalInput'
import {FieldRow} from '@/components/form/FieldRow'
import {typed} from '@/components/form/field'
import {Labelled} from '@/components/form/Labelled'
import type {Change} from '@/components/form/useDraft'
import {useT} from '@/i18n'
import {useUnitT} from '@/stores/region'
import {chooseFuel, fuelTypesFor, type VehicleDraft} from './vehicleDraft'

type Props = {draft: VehicleDraft; change: Change<VehicleDraft>}
type FuelProps = Props & {
  /** What a motorbike was found to run on. */
  ofMotorbike?: string
}

/** What the vehicle runs on, how much it holds and how far that takes it. */
export function FuelFields({draft, change, ofMotorbike}: FuelProps) {
  const t = useT()
  return (
    <>
      <Labelled name="fuel_type" label={t('vehicles.fuel_type_label')}>
        <ChoiceChips
          choices={fuelTypesFor(ofMotorbike).map(({value, labelKey}) => ({
            id: value,
            label: t(labelKey),
          }))}
          selectedId={draft.fuelType}
          onSelect={value => change(chooseFuel(value))}
        />
      </Labelled>
      {!isElectric({fuel_type: draft.fuelType}) && <TankAndEconomy draft={draft} change={change} />}
    </>
  )
}

function TankAndEconomy({draft, change}: Props) {
  const t = useUnitT()
  return (
    <FieldRow>
      <Labelled name="tank_capacity_l" label={t('vehicles.tank_capacity_label')}>
        <DecimalInput
          placeholder={t('add_vehicle.tank_placeholder')}
          value={draft.tank.text}
          onChangeText={text => change(({tank}) => ({tank: typed(tank, text)}))}
        />
      </Labelled>
      <Labelled name="consumption_official" label={t('vehicles.consumption_official_label')}>
        <DecimalInput
          placeholder={t('add_vehicle.consumption_placeholder')}
          value={draft.economy.text}
          onChangeText={text => change(({economy}) => ({economy: typed(economy, text)}))}
        />
      </Labelled>
    </FieldRow>
  )
}
