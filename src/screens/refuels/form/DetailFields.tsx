import {SwitchRow} from '@/components/form/SwitchRow'
import {TextField} from '@/components/form/TextField'
import type {Change} from '@/components/form/useDraft'
import {useT} from '@/i18n'
import type {RegionProfile} from '@/region'
import {useUnitT} from '@/stores/region'
import type {RefuelDraft} from './refuelDraft'

type Props = {draft: RefuelDraft; change: Change<RefuelDraft>; region: RegionProfile}

export function FullTankSwitch({draft, change, region}: Props) {
  const t = useUnitT(region)
  return (
    <SwitchRow
      label={t('refuels.full_tank_label')}
      hint={t('refuels.full_tank_hint')}
      value={draft.isFullTank}
      onChange={isFullTank => change({isFullTank})}
    />
  )
}

export function NoteField({draft, change}: Omit<Props, 'region'>) {
  const t = useT()
  return (
    <TextField
      multiline
      name="ghi_chu"
      label={t('refuels.note_label')}
      placeholder={t('refuels.note_placeholder')}
      value={draft.note}
      onChangeText={note => change({note})}
    />
  )
}
