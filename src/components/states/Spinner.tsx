import {ActivityIndicator, type ActivityIndicatorProps} from 'react-native'
import {useT} from '@/i18n'
import {useColors} from '@/stores/theme'

/** Says that something loads. Hidden from screen readers where words beside it say so. */
export function Spinner(props: ActivityIndicatorProps) {
  const t = useT()
  const {primary} = useColors()
  return <ActivityIndicator accessibilityLabel={t('common.loading')} color={primary} {...props} />
}
