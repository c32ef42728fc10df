import {useEffect, useEffectEvent} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated'
import {Icon} from '@/components/icons/Icon'

type Props = {
  visible: boolean
  onDone?(): void
}

const SPRING = {stiffness: 230, damping: 16, mass: 1}
/** Long enough for the spring to settle and the mark to be seen. */
const SHOWN_MS = 600
const FADE_MS = 200

/** Says "done" once, over everything else, without asking for a touch. */
export function SuccessPulse({visible, onDone}: Props) {
  const size = useSharedValue(0.5)
  const opacity = useSharedValue(0)
  const shape = useAnimatedStyle(() => ({
    opacity: opacity.value,
    transform: [{scale: size.value}],
  }))
  const done = useEffectEvent(() => onDone?.())

  useEffect(() => {
    if (!visible) return
    size.value = 0.5
    opacity.value = 0
    size.value = withSpring(1, SPRING)
    opacity.value = withTiming(1, {duration: 150})
    // Timers, since an animation that is cut short would leave the form open for ever.
    const fading = setTimeout(() => {
      opacity.value = withTiming(0, {duration: FADE_MS})
    }, SHOWN_MS)
    const ending = setTimeout(done, SHOWN_MS + FADE_MS)
    return () => {
      clearTimeout(fading)
      clearTimeout(ending)
    }
  }, [visible, size, opacity])

  if (!visible) return null
  return (
    <View style={styles.layer}>
      <Animated.View style={[styles.mark, shape]}>
        <Icon name="check" size={34} color="#ffffff" />
      </Animated.View>
    </View>
  )
}

const MARK = 72

const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    top: '40%',
    alignItems: 'center',
    pointerEvents: 'none',
  },
  mark: {
    width: MARK,
    height: MARK,
    borderRadius: MARK / 2,
    backgroundColor: '#16A34A',
    alignItems: 'center',
    justifyContent: 'center',
  },
})
