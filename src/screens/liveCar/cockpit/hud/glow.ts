import type {TextStyle} from 'react-native'

/** Sets letters off from a map. */
export const glow = (color: string | undefined, radius = 12): TextStyle =>
  color
    ? {textShadowColor: color, textShadowRadius: radius, textShadowOffset: {width: 0, height: 1}}
    : {}
