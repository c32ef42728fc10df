import {refusalText, statusOf} from '@/api/client'
import {type TextKey, translate} from '@/i18n'
import {ask} from '@/platform/dialogs'

/** For what went wrong on the phone itself, where no message would help the user. */
export const showFailure = (): void =>
  ask({title: translate('common.error'), message: translate('common.error_generic')})

/** For a record that the server didn't take, in its own words where it had any. */
export function showRefusal(error: unknown, fallback: TextKey): void {
  // The session has ended, and the sign-in screen is there already.
  if (statusOf(error) === 401) return
  ask({title: translate('common.error'), message: refusalText(error) ?? translate(fallback)})
}
