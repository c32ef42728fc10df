import type {ComponentProps} from 'react'
import {View} from 'react-native'
import {useLetterSize} from '@/platform/letters'
import {type} from '../look'
import {Glyph} from './Icon'

type Props = ComponentProps<typeof Glyph> & {
  size: number
  /** Of the text beside it. */
  kind?: keyof typeof type
  /** Of several lines, whose texts stand below each other. */
  inColumn?: boolean
}

/** Stands before a text that may wrap: as large as its letters, and in the middle of its first line. */
export function LineIcon({kind = 'body', size, inColumn, ...icon}: Props) {
  const letterSize = useLetterSize()
  return (
    <View
      style={[
        {height: type[kind].lineHeight * letterSize, justifyContent: 'center'},
        inColumn && {minWidth: WIDEST * size * letterSize, alignItems: 'center'},
      ]}
    >
      <Glyph size={size * letterSize} {...icon} />
    </View>
  )
}

/** Beside its height. */
const WIDEST = 1.25
