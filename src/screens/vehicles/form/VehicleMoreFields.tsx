import {StyleSheet, View} from 'react-native'
import {DatePickerField} from '@/components/form/DatePickerField'
import {FieldRow} from '@/components/form/FieldRow'
import {Labelled} from '@/components/form/Labelled'
import {MoneyInput} from '@/components/form/MoneyInput'
import {TextField} from '@/components/form/TextField'
import {space} from '@/components/look'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {currencyInfoOf} from '@/region'
import {useRegion} from '@/stores/region'
import {decodeVinModelYear, decodeVinRegionHint, VIN_REGION_TEXTS} from '../vin'
import type {VehicleExtra} from './vehicleExtra'

type Props = {
  value: VehicleExtra
  /** Gets the changed field alone. */
  onChange(change: Partial<VehicleExtra>): void
}

export function VehicleMoreFields({value, onChange}: Props) {
  const t = useT()
  const field = (name: keyof VehicleExtra) => ({
    name,
    value: value[name],
    onChangeText: (text: string) => onChange({[name]: text}),
  })
  return (
    <View style={styles.fields}>
      <FieldRow>
        <TextField
          {...field('mau')}
          label={t('vehicles.color_label')}
          placeholder={t('vehicles.color_placeholder')}
        />
        <TextField
          {...field('mau_noi_that')}
          label={t('vehicles.interior_color_label')}
          placeholder={t('vehicles.interior_color_placeholder')}
        />
      </FieldRow>
      <View>
        <TextField
          {...field('vin')}
          label={t('add_vehicle.vin_label')}
          placeholder={t('add_vehicle.vin_placeholder')}
          autoCapitalize="characters"
          autoCorrect={false}
        />
        <VinHint vin={value.vin} />
      </View>
      <TextField
        {...field('engine_no')}
        label={t('vehicles.engine_no_label')}
        placeholder={t('vehicles.engine_no_placeholder')}
        autoCapitalize="characters"
        autoCorrect={false}
      />
      <TextField
        {...field('dealer')}
        label={t('vehicles.dealer_label')}
        placeholder={t('vehicles.dealer_placeholder')}
      />
      <FieldRow>
        <DatePickerField
          name="ngay_mua"
          label={t('add_vehicle.purchase_date_label')}
          value={value.ngay_mua}
          onChange={ngay_mua => onChange({ngay_mua})}
        />
        <PriceField price={value.gia_mua} onChange={gia_mua => onChange({gia_mua})} />
      </FieldRow>
      <TextField
        multiline
        {...field('notes')}
        label={t('common.note')}
        placeholder={t('add_vehicle.notes_placeholder')}
      />
    </View>
  )
}

type PriceProps = {price: string; onChange(price: string): void}

function PriceField({price, onChange}: PriceProps) {
  const t = useT()
  const region = useRegion()
  return (
    <Labelled name="gia_mua" label={t('vehicle_detail.purchase_price_label_neutral')}>
      <View style={styles.price}>
        <MoneyInput
          value={price}
          onChangeText={onChange}
          placeholder={t('add_vehicle.purchase_price_placeholder')}
          style={styles.amount}
        />
        <Text kind="strong" tone="quiet">
          {currencyInfoOf(region).symbol?.trim()}
        </Text>
      </View>
    </Labelled>
  )
}

/** What a VIN says about the vehicle; it only advises. */
function VinHint({vin}: {vin: string}) {
  const t = useT()
  const year = decodeVinModelYear(vin)
  const region = VIN_REGION_TEXTS[decodeVinRegionHint(vin) ?? '']
  const hints = [
    year && t('vehicles.vin_hint_year', {year}),
    region && t('vehicles.vin_hint_region', {region: t(region)}),
  ].filter(Boolean)
  if (hints.length === 0) return null
  return (
    <Text kind="small" tone="quiet" style={styles.hint}>
      {hints.join(' · ')}
    </Text>
  )
}

const styles = StyleSheet.create({
  fields: {gap: space.l},
  price: {flexDirection: 'row', alignItems: 'center', gap: space.s},
  amount: {flex: 1, minWidth: 0},
  hint: {marginTop: space.xs},
})
