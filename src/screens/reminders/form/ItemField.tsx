import {useReminders} from '@/api/reminders'
import {isElectric} from '@/api/vehicleFacts'
import {useListedVehicle} from '@/api/vehicles'
import {SuggestedField} from '@/components/form/SuggestedField'
import {useT} from '@/i18n'
import {takeSuggestion} from './reminderDraft'
import type {ReminderForm} from './useReminderForm'

type Props = {form: ReminderForm; hasSuggestions?: boolean}

/** What is to be done: typed, or taken from a suggestion with all that it knows. */
export function ItemField({form: {draft, change, vehicleId}, hasSuggestions}: Props) {
  const t = useT()
  const {data, isLoading} = useReminders(hasSuggestions ? vehicleId : undefined)
  const suggestions = data?.suggestions ?? []
  const isCharged = isElectric(useListedVehicle(vehicleId))
  function take(item: string) {
    const suggestion = suggestions.find(({hang_muc}) => hang_muc === item)
    if (suggestion) change(newest => takeSuggestion(newest, suggestion))
  }
  return (
    <SuggestedField
      required
      name="hang_muc"
      label={t('reminders.item_label')}
      placeholder={t(isCharged ? 'services.item_placeholder_dien' : 'reminders.item_placeholder')}
      value={draft.item}
      onChange={item => change({item})}
      suggestions={suggestions.map(({hang_muc: id, hang_muc_label}) => ({
        id,
        label: hang_muc_label || id,
      }))}
      isLoading={isLoading}
      onTake={take}
    />
  )
}
