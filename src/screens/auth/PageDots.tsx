import {useEffect, useRef} from 'react'
import {Animated, StyleSheet, View} from 'react-native'
import {radius, space} from '@/components/look'
import {C} from './palette'

const IDLE = 8
const CURRENT = 22

export function PageDots({count, current}: {count: number; current: number}) {
  const shares = useRef(
    Array.from({length: count}, (_, page) => new Animated.Value(page === current ? 1 : 0)),
  ).current

  useEffect(() => {
    Animated.parallel(
      shares.map((share, page) =>
        Animated.timing(share, {
          toValue: page === current ? 1 : 0,
          duration: 220,
          useNativeDriver: false,
        }),
      ),
    ).start()
  }, [shares, current])

  return (
    <View style={styles.row} aria-hidden>
      {shares.map((share, page) => (
        <Animated.View
          key={page}
          style={[
            styles.dot,
            {
              width: share.interpolate({inputRange: [0, 1], outputRange: [IDLE, CURRENT]}),
              backgroundColor: share.interpolate({
                inputRange: [0, 1],
                outputRange: [C.inputBorder, C.primary],
              }),
            },
          ]}
        />
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', justifyContent: 'center', gap: space.s, paddingVertical: space.l},
  dot: {height: IDLE, borderRadius: radius.round},
})
