import {useId} from 'react'
import Svg, {RadialGradient, Rect, Stop} from 'react-native-svg'

type Props = {
  color: string
  /** In the middle; from six tenths of the way on it fades to nothing at the edge. */
  opacity: number
  /** Six tenths of the way out; the same as in the middle unless given. */
  further?: number
}

/** Slow to begin and to end, or the oval would show its rim. */
const FADING = [
  [0.6, 1],
  [0.7, 0.84],
  [0.8, 0.5],
  [0.9, 0.16],
  [1, 0],
] as const

/** An oval of colour that fills its parent. */
export function Vignette({color, opacity, further = opacity}: Props) {
  const id = useId()
  const stops = [[0, opacity], ...FADING.map(([offset, share]) => [offset, further * share])]
  return (
    <Svg width="100%" height="100%" viewBox="0 0 100 100" preserveAspectRatio="none">
      <RadialGradient id={id}>
        {stops.map(([offset, shown]) => (
          <Stop key={offset} offset={offset} stopColor={color} stopOpacity={shown} />
        ))}
      </RadialGradient>
      <Rect width={100} height={100} fill={`url(#${id})`} />
    </Svg>
  )
}
