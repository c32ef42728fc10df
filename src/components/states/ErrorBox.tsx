import {View} from 'react-native'
import {useColors} from '@/stores/theme'
import {Notice} from './Notice'

/** Why a form couldn't be saved, while it goes on working. */
export function ErrorBox({message}: {message: string}) {
  const {error} = useColors()
  return (
    <View role="alert">
      <Notice icon="exclamation-circle" color={error} text={message} />
    </View>
  )
}
