import type {ComponentProps} from 'react'
import {View} from 'react-native'
import {useLetterSize} from '@/platform/letters'
import {type} from '../look'
import {Glyph} from './Icon'

type Props = ComponentProps<typeof Glyph> & {
  size: number
  /** The kind of the text beside it. */
  kind?: keyof typeof type
  /** One of several lines: icons of any width get the same room, so that the texts align. */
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

/** How wide the widest icon is, for its height. */
const WIDEST = 1.25
