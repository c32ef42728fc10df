import {useId} from 'react'
import {StyleSheet, View} from 'react-native'
import Svg, {LinearGradient, Rect, Stop} from 'react-native-svg'

/** On each side, from the edge inwards. */
const FADES = [
  {side: 'left', way: {x1: 0, y1: 0, x2: 1, y2: 0}, area: {width: '24%', height: '100%'}, alpha: 1},
  {
    side: 'right',
    way: {x1: 1, y1: 0, x2: 0, y2: 0},
    area: {x: '76%', width: '24%', height: '100%'},
    alpha: 1,
  },
  {
    side: 'top',
    way: {x1: 0, y1: 0, x2: 0, y2: 1},
    area: {width: '100%', height: '28%'},
    alpha: 0.6,
  },
  {
    side: 'bottom',
    way: {x1: 0, y1: 1, x2: 0, y2: 0},
    area: {y: '84%', width: '100%', height: '16%'},
    alpha: 1,
  },
]

/** Lets the map melt into what surrounds it. */
export function EdgeFades({color}: {color: string}) {
  const id = useId()
  return (
    <View aria-hidden style={[StyleSheet.absoluteFill, styles.fades]}>
      <Svg width="100%" height="100%">
        {FADES.map(({side, way, alpha}) => (
          <LinearGradient key={side} id={id + side} {...way}>
            <Stop offset={0} stopColor={color} stopOpacity={alpha} />
            <Stop offset={1} stopColor={color} stopOpacity={0} />
          </LinearGradient>
        ))}
        {FADES.map(({side, area}) => (
          <Rect key={side} {...area} fill={`url(#${id}${side})`} />
        ))}
      </Svg>
    </View>
  )
}

const styles = StyleSheet.create({fades: {pointerEvents: 'none'}})
