import {useId} from 'react'
import Svg, {G, LinearGradient, Polygon, Stop} from 'react-native-svg'
import {tintOn} from '@/components/look'

type Props = {size: number; color: string; shaded: boolean}

/** The needle of a gauge of this size, straight up. Its picture is narrow, as it is moved all the time. */
export function Needle({size, color, shaded}: Props) {
  const sheen = useId()
  const radius = 0.36 * size
  const tip = Math.max(0.6, 0.003 * size)
  const hub = Math.max(1.4, 0.013 * size)
  const tail = 1.2 * hub
  const shadow = {x: Math.max(1, 0.006 * size), y: Math.max(1.5, 0.009 * size)}
  const outline = [
    [-tip, 0],
    [tip, 0],
    [hub, radius],
    [tail, TAIL * radius],
    [-tail, TAIL * radius],
    [-hub, radius],
  ]
  const middle = tail + shadow.x
  const points = outline.map(([x = 0, y = 0]) => `${middle + x},${size / 2 - radius + y}`).join(' ')
  return (
    <Svg width={2 * middle} height={size}>
      {shaded && (
        <>
          <LinearGradient id={sheen} x1="0" y1="0" x2="0" y2="1">
            <Stop offset={0} stopColor={tintOn(color, '#ffffff', 0.4)} />
            <Stop offset={0.55} stopColor={color} />
          </LinearGradient>
          <G {...shadow}>
            <Polygon points={points} fill="#000000" fillOpacity={0.35} />
          </G>
        </>
      )}
      <Polygon points={points} fill={shaded ? `url(#${sheen})` : color} />
    </Svg>
  )
}

/** How far it reaches behind the middle: just hidden by the hub. */
const TAIL = 1.12
