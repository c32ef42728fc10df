import {FieldRow} from '@/components/form/FieldRow'
import {TextField} from '@/components/form/TextField'
import type {Change} from '@/components/form/useDraft'
import {useT} from '@/i18n'
import {formatOrKeepOriginal} from '../plate'
import type {VehicleDraft} from './vehicleDraft'

type Props = {draft: VehicleDraft; change: Change<VehicleDraft>}

export function NameField({draft, change, error}: Props & {error?: string}) {
  const t = useT()
  return (
    <TextField
      required
      label={t('vehicles.name_label')}
      placeholder={t('vehicles.name_placeholder')}
      error={error}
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
        label={t('vehicles.make_label')}
        placeholder={t('vehicles.make_placeholder')}
        value={draft.make}
        onChangeText={make => change({make})}
      />
      <TextField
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
  return (
    <FieldRow>
      <TextField
        label={t('vehicles.plate_label')}
        placeholder={t('vehicles.plate_placeholder')}
        autoCapitalize="characters"
        autoCorrect={false}
        value={draft.plate}
        onChangeText={plate => change({plate})}
        onBlur={() => change(({plate}) => ({plate: formatOrKeepOriginal(plate) ?? ''}))}
      />
      <TextField
        label={t('vehicles.year_label')}
        placeholder={t('vehicles.year_placeholder')}
        inputMode="numeric"
        value={draft.year}
        onChangeText={year => change({year})}
      />
    </FieldRow>
  )
}
