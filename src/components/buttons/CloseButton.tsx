import type {StyleProp, ViewStyle} from 'react-native'
import {useT} from '@/i18n'
import {IconButton} from './IconButton'

type Props = {
  /** What it closes; read out, since several things on a screen may be closed. */
  of: string
  color: string
  onPress(): void
  style?: StyleProp<ViewStyle>
}

export function CloseButton({of, ...button}: Props) {
  const t = useT()
  return <IconButton icon="times" label={`${t('common.close')}: ${of}`} {...button} />
}
