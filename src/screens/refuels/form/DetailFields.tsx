import {SwitchRow} from '@/components/form/SwitchRow'
import {TextField} from '@/components/form/TextField'
import type {Change} from '@/components/form/useDraft'
import {useT} from '@/i18n'
import {useUnitT} from '@/stores/region'
import type {RefuelDraft} from './refuelDraft'

type Props = {draft: RefuelDraft; change: Change<RefuelDraft>}

export function FullTankSwitch({draft, change}: Props) {
  const t = useUnitT()
  return (
    <SwitchRow
      label={t('refuels.full_tank_label')}
      hint={t('refuels.full_tank_hint')}
      value={draft.isFullTank}
      onChange={isFullTank => change({isFullTank})}
    />
  )
}

export function NoteField({draft, change}: Props) {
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
