import type {Ref} from 'react'
import {type StyleProp, type TextProps, type TextStyle, Text as ToolkitText} from 'react-native'
import {enlarged, useLetterSize} from '@/platform/letters'
import {Heard, shownRole, useIsHeard} from './aloud/Live'
import {type Tone, useTone} from './ink'
import {type} from './look'

type Props = Omit<TextProps, 'style'> & {
  ref?: Ref<ToolkitText>
  /** 15 points for what one reads, `small` for what one may skip. */
  kind?: keyof typeof type
  tone?: Tone
  /** A colour of its own, such as a gauge's; shown in the nearest shade that can be read. */
  color?: string
  /** Bold, whatever its kind. */
  bold?: boolean
  centred?: boolean
  /** Its place and how it is aligned. Sizes, weights and colours have their own props. */
  style?: StyleProp<TextStyle>
}

/** Every written word of the app: readable on its ground, as large as the user wants it. */
export function Text({kind = 'body', tone = 'plain', ...props}: Props) {
  const isHeard = useIsHeard(props)
  return (
    <>
      <Span kind={kind} tone={tone} {...props} role={shownRole(props)} />
      {isHeard && <Heard {...props} />}
    </>
  )
}

/** Some words inside a text. What isn't set here is as in the text around them. */
export function Span({kind, tone, color, bold, centred, style, numberOfLines, ...props}: Props) {
  const ink = useTone(tone, color)
  const wanted = useLetterSize()
  const size = Math.min(wanted, props.maxFontSizeMultiplier || wanted)
  const look = [
    kind && type[kind],
    (tone || color) && {color: ink},
    bold && BOLD,
    centred && CENTRED,
    style,
  ]
  // Larger letters take more lines for the same words.
  const lines =
    numberOfLines && (props.adjustsFontSizeToFit ? numberOfLines : Math.ceil(numberOfLines * size))
  return <ToolkitText {...props} numberOfLines={lines} style={enlarged(look, size)} />
}

const BOLD = {fontWeight: '700'} as const
const CENTRED = {textAlign: 'center'} as const
