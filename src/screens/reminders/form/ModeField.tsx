import type {ReminderMode} from '@/api/reminders'
import {ChoiceChips} from '@/components/choices/ChoiceChips'
import {Labelled} from '@/components/form/Labelled'
import {RadioField} from '@/components/form/RadioField'
import {useUnitT} from '@/stores/region'

const MODES: readonly ReminderMode[] = ['chu_ky', 'ngay_co_dinh', 'mot_lan']

type Props = {
  value: ReminderMode
  onChange(mode: ReminderMode): void
  /** Adds a line that says what each mode is for. */
  isExplained?: boolean
}

export function ModeField({value, onChange, isExplained}: Props) {
  const t = useUnitT()
  const label = {required: true, name: 'che_do', label: t('reminders.mode_label')}
  const choice = {selectedId: value, onSelect: onChange}
  const choices = MODES.map(id => ({id, label: t(`reminders.mode_${id}`)}))
  return isExplained ? (
    <RadioField
      {...label}
      {...choice}
      choices={choices.map(mode => ({...mode, meaning: t(`add_reminder.mode_${mode.id}_desc`)}))}
    />
  ) : (
    <Labelled {...label}>
      <ChoiceChips {...choice} choices={choices} />
    </Labelled>
  )
}
