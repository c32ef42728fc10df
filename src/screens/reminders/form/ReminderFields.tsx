import type {ReactNode} from 'react'
import {REMINDER_TYPES} from '@/api/reminders'
import {ChoiceChips} from '@/components/choices/ChoiceChips'
import {DatePickerField} from '@/components/form/DatePickerField'
import {FieldRow} from '@/components/form/FieldRow'
import {typed} from '@/components/form/field'
import {Labelled} from '@/components/form/Labelled'
import {OdometerInput} from '@/components/form/OdometerInput'
import {SwitchRow} from '@/components/form/SwitchRow'
import {TextField} from '@/components/form/TextField'
import {NoteLine} from '@/components/states/NoteLine'
import {useUnitT} from '@/stores/region'
import {ItemField} from './ItemField'
import {ModeField} from './ModeField'
import {shownDistance, typeIn} from './reminderDraft'
import type {ReminderForm} from './useReminderForm'

type Props = {
  form: ReminderForm
  /** A new reminder is offered suggestions, and told what the modes mean. */
  isNew?: boolean
}

/** Everything that a reminder says, for the form of a new one and for that of a stored one. */
export function ReminderFields({form, isNew}: Props) {
  const t = useUnitT()
  const {draft, change} = form
  return (
    <>
      <ItemField form={form} hasSuggestions={isNew} />
      <Labelled required name="loai" label={t('reminders.type_label')}>
        <ChoiceChips
          choices={Object.entries(REMINDER_TYPES).map(([id, key]) => ({id, label: t(key)}))}
          selectedId={typeIn(draft)}
          onSelect={type => change({type})}
        />
      </Labelled>
      <ModeField isExplained={isNew} value={draft.mode} onChange={mode => change({mode})} />
      {draft.mode === 'chu_ky' ? (
        <CycleFields form={form} />
      ) : (
        <DatePickerField
          name="due_date"
          label={t('reminders.due_date_label')}
          value={draft.dueDay}
          onChange={dueDay => change({dueDay})}
        />
      )}
      <TextField
        multiline
        name="ghi_chu"
        label={t('common.note')}
        placeholder={t(isNew ? 'refuels.note_placeholder' : 'reminders.note_placeholder')}
        value={draft.note}
        onChangeText={note => change({note})}
      />
      <SwitchRow
        label={t('reminders.email_reminder_label')}
        hint={t('reminders.email_reminder_desc')}
        value={draft.notifyEmail}
        onChange={notifyEmail => change({notifyEmail})}
      />
      {isNew && <NoteLine icon="lightbulb" text={t('reminders.tip_text')} />}
    </>
  )
}

function CycleFields({form: {draft, change, region}}: {form: ReminderForm}) {
  const t = useUnitT()
  const everyKm = shownDistance(draft.everyKm, region)
  const lastOdometer = shownDistance(draft.lastOdometer, region)
  return (
    <>
      <FieldRow>
        <DistanceField
          name="interval_km"
          label={t('reminders.km_cycle_label')}
          placeholder={t('reminders.eg_5000')}
          value={everyKm.text}
          onChange={text => change({everyKm: typed(everyKm, text)})}
        />
        <DigitsField
          name="interval_thang"
          label={t('reminders.month_cycle_label')}
          placeholder={t('reminders.eg_6')}
          value={draft.everyMonths}
          onChange={everyMonths => change({everyMonths})}
        />
      </FieldRow>
      <FieldRow>
        <DistanceField
          name="last_done_odo"
          label={t('reminders.last_done_odo_label')}
          placeholder={t('reminders.eg_45000')}
          value={lastOdometer.text}
          onChange={text => change({lastOdometer: typed(lastOdometer, text)})}
        />
        <DatePickerField
          name="last_done_date"
          label={t('reminders.last_done_date_label')}
          value={draft.lastDay}
          onChange={lastDay => change({lastDay})}
        />
      </FieldRow>
    </>
  )
}

type DigitsProps = {
  name: string
  label: string
  placeholder: string
  value: string
  onChange(digits: string): void
}

/** In the unit of the vehicle. */
const DistanceField = ({name, label, placeholder, value, onChange}: DigitsProps) => (
  <Labelled name={name} label={label}>
    <OdometerInput placeholder={placeholder} value={value} onChangeText={onChange} />
  </Labelled>
)

/** A field for whole numbers, which takes digits only. */
const DigitsField = ({onChange, ...field}: DigitsProps): ReactNode => (
  <TextField
    keyboardType="number-pad"
    onChangeText={text => onChange(text.replace(/\D/g, ''))}
    {...field}
  />
)
