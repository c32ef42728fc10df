import {CommonActions, useNavigation} from '@react-navigation/native'
import {sentences} from '@/data/sentences'
import {translate} from '@/i18n'
import type {RootRoutes} from '@/navigation/routes'
import {useLeaveScreen} from '@/navigation/useLeaveScreen'
import {ask} from '@/platform/dialogs'

/** The form in which a stored record is corrected. */
export type EditForm = {name: keyof RootRoutes; params?: object}

/**
 * Tells what looks mistyped in a record that was just saved. Its own form then takes the place of the
 * calling one, unless the user leaves it as it is.
 */
export function useTellDoubt() {
  const navigation = useNavigation()
  const leave = useLeaveScreen()
  return (warning: string, {name, params}: EditForm, onRead: () => void = leave): void =>
    ask({
      title: translate('common.warning'),
      message: sentences(translate('common.saved'), warning),
      buttons: [
        {
          text: translate('common.correct'),
          onPress() {
            leave()
            navigation.dispatch(CommonActions.navigate(name, params))
          },
        },
        {text: translate('common.ok'), style: 'quiet', onPress: onRead},
      ],
    })
}
