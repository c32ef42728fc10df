import {showFailure} from '@/components/dialogs/dialogs'
import {useDraft} from '@/components/form/useDraft'
import {useVehicleRegionScope} from '@/stores/region'
import {type ReminderDraft, savedFields} from './reminderDraft'

/** What the fields of both forms show and change. */
export function useReminderForm(first: () => ReminderDraft, vehicleId: number | undefined) {
  const region = useVehicleRegionScope(vehicleId)
  const [draft, change] = useDraft(first)
  return {
    draft,
    change,
    region,
    vehicleId,
    /** The fields to save. What else a mode needs is checked by the server, which names the field. */
    completed() {
      if (draft.item.trim()) return savedFields(draft, region)
      showFailure('reminders.error_missing_item')
    },
  }
}

export type ReminderForm = ReturnType<typeof useReminderForm>
