import type {Ref} from 'react'
import {type StyleProp, type TextProps, type TextStyle, Text as ToolkitText} from 'react-native'
import {enlarged, useLetterSize} from '@/platform/letters'
import {type Tone, useTone} from './ink'
import {type} from './look'

type Look = {
  tone?: Tone
  /** A colour of its own, such as a gauge's; shown in the nearest shade that can be read. */
  color?: string
  /** Heavier than its kind. */
  bold?: boolean
}

type Props = Omit<TextProps, 'style'> &
  Look & {
    ref?: Ref<ToolkitText>
    /** 15 points for what one reads, `small` for what one may skip. */
    kind?: keyof typeof type
    /** Its place and how it is aligned. Sizes, weights and colours have their own props. */
    style?: StyleProp<TextStyle>
  }

/** Every written word of the app: readable on its ground, as large as the user wants it. */
export function Text({kind = 'body', tone, color, bold, style, ...props}: Props) {
  const ink = useTone(tone, color)
  const size = useLetterSize()
  const look = [type[kind], {color: ink}, bold && BOLD, style]
  return (
    <ToolkitText
      {...props}
      style={enlarged(look, Math.min(size, props.maxFontSizeMultiplier || size))}
    />
  )
}

/** Some words inside a text that look different from the rest. */
export function Span({tone, color, bold, ...props}: TextProps & Look) {
  const ink = useTone(tone, color)
  return <ToolkitText {...props} style={[(tone || color) && {color: ink}, bold && BOLD]} />
}

const BOLD = {fontWeight: '700'} as const
