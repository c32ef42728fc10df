import {useEffect, useMemo, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {css, useReducedMotion} from 'react-native-reanimated'
import {ownLayer} from '../gauges/ownLayer'
import {LONGEST_DELAY, LONGEST_DROP, makeDrops, RAIN} from './drops'
import {Vignette} from './Vignette'
import type {Rain} from './weather'

type Props = Rain & {
  /** The cockpit's light theme. */
  light: boolean
}

const LIGHT = {drop: '#48688F', tint: '#465A78', strength: 0.16}
const DARK = {drop: '#CFE3FF', tint: '#142850', strength: 0.22}

/** Rain over the map, and lightning. Where less motion is wanted, only the blue of a wet day. */
export function RainLayer({level, thunder, light}: Props) {
  const lessMotion = useReducedMotion()
  const [height, setHeight] = useState(0)
  const {drop, tint, strength} = light ? LIGHT : DARK
  return (
    <View
      aria-hidden
      style={styles.layer}
      onLayout={({nativeEvent}) => setHeight(nativeEvent.layout.height)}
    >
      <Vignette color={tint} opacity={strength * RAIN[level].tint} />
      {height > 0 && !lessMotion && <Drops level={level} color={drop} height={height} />}
      {thunder && !lessMotion && <Lightning />}
    </View>
  )
}

type DropsProps = Pick<Rain, 'level'> & {color: string; height: number}

const COLUMNS = 5

/** Drops side by side fall as one picture: a hundred that each move alone stop the map. */
function Drops({level, color, height}: DropsProps) {
  const drops = useMemo(() => makeDrops(level), [level])
  const round = height + LONGEST_DROP
  const fall = useMemo(
    () =>
      css.keyframes({
        from: {transform: [{translateY: -round}]},
        to: {transform: [{translateY: 0}]},
      }),
    [round],
  )
  return Array.from({length: COLUMNS}, (_, column) => {
    const own = drops.filter(({left}) => Math.floor(left * COLUMNS) === column)
    const look = {width: RAIN[level].width, backgroundColor: color}
    return (
      <Animated.View
        key={column}
        style={[
          styles.column,
          ownLayer,
          {left: `${(column / COLUMNS) * 100}%`, height: 2 * round},
          FALLING,
          {animationName: fall, animationDuration: own[0]?.dur},
        ]}
      >
        {own.flatMap(({left, len, delay, opacity}) =>
          // What leaves at the bottom comes in again at the top.
          [0, round].map(start => {
            const top = start + (delay / LONGEST_DELAY) * height
            const across = `${(left * COLUMNS - column) * 100}%` as const
            return (
              <View
                key={`${left} ${start}`}
                style={[styles.drop, look, {left: across, top, height: len, opacity}]}
              />
            )
          }),
        )}
      </Animated.View>
    )
  })
}

const FALLING = {animationTimingFunction: 'linear', animationIterationCount: 'infinite'} as const

const FLASH_MS = 590
const FLASH = {
  animationName: {
    from: {opacity: 0},
    '10%': {opacity: 0.5},
    '25%': {opacity: 0.1},
    '36%': {opacity: 0.38},
    to: {opacity: 0},
  },
  animationDuration: FLASH_MS,
  animationTimingFunction: 'linear',
} as const

/** Some seconds apart, each time anew. */
function Lightning() {
  const [flashes, setFlashes] = useState(0)
  useEffect(() => {
    const wait = 4000 + Math.random() * 6000
    const timer = setTimeout(() => setFlashes(flashes + 1), (flashes && FLASH_MS) + wait)
    return () => clearTimeout(timer)
  }, [flashes])
  return (
    flashes > 0 && (
      <Animated.View key={flashes} style={[styles.flash, FLASH]}>
        <Vignette color="#FFFFFF" opacity={1} />
      </Animated.View>
    )
  )
}

const styles = StyleSheet.create({
  layer: {...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none'},
  column: {position: 'absolute', top: 0, width: `${100 / COLUMNS}%`},
  drop: {position: 'absolute', borderRadius: 1, transform: [{rotate: '-14deg'}]},
  flash: {...StyleSheet.absoluteFill, opacity: 0},
})
