import {useNavigation} from '@react-navigation/native'
import type {NativeStackNavigationOptions} from '@react-navigation/native-stack'
import {IconButton} from '@/components/IconButton'
import {useT} from '@/i18n'
import {useColors} from '@/stores/theme'

/** In a browser the toolkit's own is too small for a thumb and speaks English. */
export const backButton: NativeStackNavigationOptions = {
  headerLeft: ({canGoBack, tintColor}) => (canGoBack ? <BackButton color={tintColor} /> : null),
}

function BackButton({color}: {color: string | undefined}) {
  const t = useT()
  const {text} = useColors()
  const navigation = useNavigation()
  return (
    <IconButton
      icon="arrow-left"
      label={t('common.back')}
      color={color ?? text}
      onPress={navigation.goBack}
    />
  )
}
