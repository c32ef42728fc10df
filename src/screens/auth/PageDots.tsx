import {StyleSheet, View} from 'react-native'
import Animated, {
  interpolateColor,
  useAnimatedStyle,
  useDerivedValue,
  withTiming,
} from 'react-native-reanimated'
import {radius, space} from '@/components/look'
import {C} from './palette'

const IDLE = 8
const CURRENT = 22

export const PageDots = ({count, current}: {count: number; current: number}) => (
  <View style={styles.row} aria-hidden>
    {Array.from({length: count}, (_, page) => (
      <Dot key={page} isCurrent={page === current} />
    ))}
  </View>
)

function Dot({isCurrent}: {isCurrent: boolean}) {
  const share = useDerivedValue(() => withTiming(isCurrent ? 1 : 0, {duration: 220}), [isCurrent])
  const look = useAnimatedStyle(() => ({
    width: IDLE + share.value * (CURRENT - IDLE),
    backgroundColor: interpolateColor(share.value, [0, 1], [C.inputBorder, C.primary]),
  }))
  return <Animated.View style={[styles.dot, look]} />
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', justifyContent: 'center', gap: space.s, paddingVertical: space.l},
  dot: {height: IDLE, borderRadius: radius.round},
})
