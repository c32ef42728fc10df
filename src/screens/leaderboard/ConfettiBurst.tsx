import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {useReducedMotion} from 'react-native-reanimated'

const COLORS = ['#fbbf24', '#f87171', '#34d399', '#60a5fa', '#a78bfa', '#f472b6', '#fb923c']
const PIECES = 26

const between = (low: number, high: number) => low + Math.random() * (high - low)

function aPiece(_: unknown, place: number) {
  const width = between(6, 12)
  const angle = between(0, 360)
  const falling = (share: {y: number; x: number; turn: number}) => ({
    transform: [{translateY: share.y}, {translateX: share.x}, {rotate: `${angle + share.turn}deg`}],
  })
  return {
    look: {
      left: `${between(0, 100)}%`,
      width,
      height: width * 1.6,
      backgroundColor: COLORS[place % COLORS.length],
    } as const,
    fall: {
      animationName: {
        from: {opacity: 1, ...falling({y: 0, x: 0, turn: 0})},
        '75%': {opacity: 1},
        to: {opacity: 0, ...falling({y: between(160, 300), x: between(-30, 30), turn: 360})},
      },
      animationDuration: between(1400, 2300),
      animationDelay: between(0, 350),
      animationTimingFunction: 'ease-out',
      animationFillMode: 'forwards',
    } as const,
  }
}

/** Falls once over what it celebrates. */
export function ConfettiBurst() {
  const lessMotion = useReducedMotion()
  const [pieces] = useState(() => Array.from({length: PIECES}, aPiece))
  if (lessMotion) return null
  return (
    <View style={styles.layer} aria-hidden>
      {pieces.map(({look, fall}) => (
        <Animated.View key={look.left} style={[styles.piece, look, fall]} />
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  layer: {...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none'},
  piece: {position: 'absolute', top: 0, borderRadius: 2},
})
