import type {ReactNode} from 'react'
import type {TextStyle} from 'react-native'
import {Text} from '@/components/Text'

type Props = {
  size: number
  /** Shown in the nearest shade that can be read on the ground. */
  color: string
  /** The line's height, as a multiple of `size`. */
  line?: number
  weight?: TextStyle['fontWeight']
  family?: string
  lines?: number
  /** The colour of a glow that keeps it readable over a map. */
  scrim?: string
  /** Follows the phone's letter size a little, as far as a compass has room. */
  grows?: boolean
  style?: TextStyle
  children: ReactNode
}

/** The words of a gauge go with its size, whatever letters the user wants elsewhere. */
export const GaugeText = ({
  size,
  color,
  line = 1.25,
  weight = '600',
  family,
  lines = 1,
  scrim,
  grows,
  style,
  children,
}: Props) => (
  <Text
    color={color}
    maxFontSizeMultiplier={grows ? 1.2 : 1}
    numberOfLines={lines}
    adjustsFontSizeToFit
    minimumFontScale={0.8}
    style={[
      {
        fontSize: size,
        lineHeight: Math.round(size * line),
        fontWeight: weight,
        textAlign: 'center',
      },
      family !== undefined && {fontFamily: family},
      scrim !== undefined && {textShadowColor: scrim, textShadowRadius: 6},
      style,
    ]}
  >
    {children}
  </Text>
)
