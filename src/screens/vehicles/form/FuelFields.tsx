import {isElectric} from '@/api/vehicleFacts'
import {ChoiceChips} from '@/components/choices/ChoiceChips'
import {DecimalInput} from '@/components/form/DecimalInput'
import {FieldRow} from '@/components/form/FieldRow'
import {ratedEconomy, tankSize, typed} from '@/components/form/field'
import {Labelled} from '@/components/form/Labelled'
import type {Change} from '@/components/form/useDraft'
import {useT} from '@/i18n'
import {useRegion, useUnitT} from '@/stores/region'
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
      {!isElectric({fuel_type: draft.fuelType}) && (
        <TankAndEconomy draft={draft} change={change} usual={ofMotorbike ? MOTORBIKE : CAR} />
      )}
    </>
  )
}

/** Examples for those who don't know what is asked: litres, and L/100km. */
const CAR = {tank: 40, l100: 6.5}
const MOTORBIKE = {tank: 5, l100: 2}

function TankAndEconomy({draft, change, usual}: Props & {usual: typeof CAR}) {
  const t = useUnitT()
  const region = useRegion()
  return (
    <FieldRow>
      <Labelled name="tank_capacity_l" label={t('vehicles.tank_capacity_label')}>
        <DecimalInput
          placeholder={String(Math.round(Number(tankSize.write(usual.tank, region))))}
          value={draft.tank.text}
          onChangeText={text => change(({tank}) => ({tank: typed(tank, text)}))}
        />
      </Labelled>
      <Labelled name="consumption_official" label={t('vehicles.consumption_official_label')}>
        <DecimalInput
          placeholder={ratedEconomy.write(usual.l100, region)}
          value={draft.economy.text}
          onChangeText={text => change(({economy}) => ({economy: typed(economy, text)}))}
        />
      </Labelled>
    </FieldRow>
  )
}
