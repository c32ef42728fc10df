import type {ComponentProps} from 'react'
import {View} from 'react-native'
import {useLetterSize} from '@/platform/letters'
import {Glyph} from './Icon'
import {type} from './look'

type Props = ComponentProps<typeof Glyph> & {
  size: number
  /** Of the text beside it. */
  kind?: keyof typeof type
}

/** Stands before a text that may wrap: as large as its letters, and in the middle of its first line. */
export function LineIcon({kind = 'body', size, ...icon}: Props) {
  const letterSize = useLetterSize()
  return (
    <View style={{height: type[kind].lineHeight * letterSize, justifyContent: 'center'}}>
      <Glyph size={size * letterSize} {...icon} />
    </View>
  )
}
