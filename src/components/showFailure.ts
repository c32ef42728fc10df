import {translate} from '@/i18n'
import {ask} from '@/platform/dialogs'

/** For what went wrong on the phone itself, where no message would help the user. */
export const showFailure = (): void =>
  ask({title: translate('common.error'), message: translate('common.error_generic')})
