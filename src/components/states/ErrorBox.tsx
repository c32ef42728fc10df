import {useColors} from '@/stores/theme'
import {Live} from '../aloud/Live'
import {Notice} from './Notice'

/** Why a form couldn't be saved, while it goes on working. */
export function ErrorBox({message}: {message: string}) {
  const {error} = useColors()
  return (
    <Live role="alert">
      <Notice icon="exclamation-circle" color={error} text={message} />
    </Live>
  )
}
