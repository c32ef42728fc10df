import {useId} from 'react'
import {StyleSheet, View} from 'react-native'
import Svg, {Circle, RadialGradient, Stop} from 'react-native-svg'
import {WHITE} from '@/components/cards/HeroCard'
import {radius} from '@/components/look'
import {Swing} from '@/components/motion/Swing'

const DISCS = [
  {
    color: '#f59e0b',
    size: 220,
    x: -28,
    y: 20,
    scale: 1.12,
    duration: 9000,
    at: {top: -70, right: -60},
  },
  {
    color: '#a855f7',
    size: 200,
    x: 24,
    y: -18,
    scale: 1.16,
    duration: 11_000,
    at: {top: 40, left: -80},
  },
  {
    color: '#38bdf8',
    size: 160,
    x: -16,
    y: 12,
    scale: 1.1,
    duration: 13_000,
    at: {bottom: -50, right: 10},
  },
] as const
const NEXT_DISC = 400

const SPARKS = [
  {size: 7, delay: 0, at: {top: '12%', left: '14%'}},
  {size: 5, delay: 500, at: {top: '30%', left: '28%'}},
  {size: 6, delay: 1000, at: {top: '9%', left: '66%'}},
  {size: 8, delay: 1400, at: {top: '26%', left: '84%'}},
  {size: 4, delay: 800, at: {top: '46%', left: '8%'}},
  {size: 5, delay: 1800, at: {top: '50%', left: '92%'}},
] as const

/** Drifting light and a few stars behind the level. */
export const NightSky = () => (
  <View style={styles.sky} aria-hidden>
    {DISCS.map(({color, size, x, y, scale, duration, at}, place) => (
      <Swing
        key={color}
        from={{transform: [{translateX: 0}, {translateY: 0}, {scale: 1}]}}
        to={{transform: [{translateX: x}, {translateY: y}, {scale}]}}
        duration={duration}
        delay={place * NEXT_DISC}
        style={[styles.light, {width: size, height: size}, at]}
      >
        <Glow color={color} />
      </Swing>
    ))}
    {SPARKS.map(({size, delay, at}) => (
      <Swing
        key={delay}
        from={{opacity: 0.2, transform: [{scale: 0.6}]}}
        to={{opacity: 1, transform: [{scale: 1.3}]}}
        duration={1300}
        delay={delay}
        style={[styles.spark, {width: size, height: size}, at]}
      />
    ))}
  </View>
)

/** Light that has no edge. */
export function Glow({color}: {color: string}) {
  const id = useId()
  return (
    <Svg width="100%" height="100%" viewBox="0 0 2 2">
      <RadialGradient id={id}>
        <Stop offset={0} stopColor={color} />
        <Stop offset={1} stopColor={color} stopOpacity={0} />
      </RadialGradient>
      <Circle cx={1} cy={1} r={1} fill={`url(#${id})`} />
    </Svg>
  )
}

const styles = StyleSheet.create({
  sky: {...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none'},
  light: {position: 'absolute', opacity: 0.28},
  spark: {position: 'absolute', borderRadius: radius.round, backgroundColor: WHITE},
})
