import {useBriefly} from '@/components/useBriefly'

/** The fields that voice and camera fill. */
type AidedField = 'total' | 'liters' | 'odo'
export type Toast = {type: 'success' | 'error'; text: string}

const TOAST_MS = {success: 2200, error: 3000}
const HIGHLIGHT_MS = 1500

/** Says what an aid has understood, and shows where it went. */
export function useFeedback() {
  const [toast, showToast] = useBriefly<Toast>()
  const [highlighted, highlight] = useBriefly<AidedField>()

  function showVoiceToast(type: Toast['type'], text: string, field?: AidedField): void {
    showToast({type, text}, TOAST_MS[type])
    if (field) highlight(field, HIGHLIGHT_MS)
  }
  return {toast, highlighted, showVoiceToast}
}

export type Feedback = ReturnType<typeof useFeedback>
