import {StyleSheet, View} from 'react-native'
import Animated from 'react-native-reanimated'

type Props = {
  /** From 0 to 1. */
  volume: number
  color: string
}

const WEIGHTS = [0.5, 0.8, 1, 0.8, 0.5]
const QUIET = 0.22
const HEIGHT = 28
const GLIDING = {transitionProperty: 'height', transitionDuration: 90} as const

/** Five bars that follow a voice. */
export const VoiceWaveform = ({volume, color}: Props) => (
  <View style={styles.bars}>
    {WEIGHTS.map((weight, index) => {
      const level = Math.max(QUIET, Math.min(1, volume * weight))
      const height = HEIGHT * (QUIET + (1 - QUIET) * level)
      return (
        <Animated.View
          key={index}
          style={[styles.bar, GLIDING, {height, backgroundColor: color}]}
        />
      )
    })}
  </View>
)

const styles = StyleSheet.create({
  bars: {height: HEIGHT, flexDirection: 'row', alignItems: 'center', gap: 4},
  bar: {width: 4, borderRadius: 2},
})
