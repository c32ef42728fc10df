import {type AppAlertButton, useAppAlertStore} from '@/platform/dialogs/alert'
import {DialogCard} from './DialogCard'

export function AppAlertHost() {
  const {title, message, buttons, hide} = useAppAlertStore()
  if (!title) return null

  function press(button: AppAlertButton) {
    // Hidden first, so that the action may raise the next notice.
    hide()
    button.onPress?.()
  }

  return (
    <DialogCard title={title} message={message} buttons={buttons} onPress={press} onBack={hide} />
  )
}
