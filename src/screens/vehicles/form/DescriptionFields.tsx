import {Fragment} from 'react'
import {FieldRow} from '@/components/form/FieldRow'
import {TextField} from '@/components/form/TextField'
import type {Change} from '@/components/form/useDraft'
import {useT} from '@/i18n'
import {useRegion} from '@/stores/region'
import {formatOrKeepOriginal} from '../plate'
import type {VehicleDraft} from './vehicleDraft'

type Props = {draft: VehicleDraft; change: Change<VehicleDraft>}

export function NameField({draft, change}: Props) {
  const t = useT()
  return (
    <TextField
      required
      name="ten"
      label={t('vehicles.name_label')}
      placeholder={t('vehicles.name_placeholder')}
      value={draft.name}
      onChangeText={name => change({name})}
    />
  )
}

export function MakeAndModelFields({draft, change}: Props) {
  const t = useT()
  return (
    <FieldRow>
      <TextField
        name="make"
        label={t('vehicles.make_label')}
        placeholder={t('vehicles.make_placeholder')}
        value={draft.make}
        onChangeText={make => change({make})}
      />
      <TextField
        name="model"
        label={t('vehicles.model_label')}
        placeholder={t('vehicles.model_placeholder')}
        value={draft.model}
        onChangeText={model => change({model})}
      />
    </FieldRow>
  )
}

export function PlateAndYearFields({draft, change}: Props) {
  const t = useT()
  const isVietnamese = useRegion().country === 'VN'
  // Some others, such as "品川 300 さ 12-34", don't fit into half a row.
  const Row = isVietnamese ? FieldRow : Fragment
  return (
    <Row>
      <TextField
        name="bien_so"
        label={t('vehicles.plate_label')}
        placeholder={t('vehicles.plate_placeholder')}
        autoCapitalize="characters"
        autoCorrect={false}
        value={draft.plate}
        onChangeText={plate => change({plate})}
        onBlur={() =>
          isVietnamese && change(({plate}) => ({plate: formatOrKeepOriginal(plate) ?? ''}))
        }
      />
      <TextField
        name="nam"
        label={t('vehicles.year_label')}
        placeholder={t('vehicles.year_placeholder')}
        inputMode="numeric"
        value={draft.year}
        onChangeText={year => change({year})}
      />
    </Row>
  )
}
