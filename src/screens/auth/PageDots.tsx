import {StyleSheet, View} from 'react-native'
import Animated, {useReducedMotion} from 'react-native-reanimated'
import {radius, space} from '@/components/look'
import {C} from './palette'

const GLIDING = {transitionProperty: 'all', transitionDuration: 220} as const

export function PageDots({count, current}: {count: number; current: number}) {
  const lessMotion = useReducedMotion()
  return (
    <View style={styles.row} aria-hidden>
      {Array.from({length: count}, (_, page) => (
        <Animated.View
          key={page}
          style={[styles.dot, page === current && styles.current, !lessMotion && GLIDING]}
        />
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', justifyContent: 'center', gap: space.s, paddingVertical: space.l},
  dot: {width: 8, height: 8, borderRadius: radius.round, backgroundColor: C.inputBorder},
  current: {width: 22, backgroundColor: C.primary},
})
