import {useEffect, useEffectEvent} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated'
import {Icon} from '@/components/Icon'

type Props = {
  visible: boolean
  color?: string
  onDone?(): void
  durationMs?: number
}

const SPRING = {stiffness: 230, damping: 16, mass: 1}
/** The spring has settled to the eye. */
const RISE_MS = 450
const FADE_MS = 200

/** Says "done" once, over everything else, without asking for a touch. */
export function SuccessPulse({visible, color = '#16A34A', onDone, durationMs = 550}: Props) {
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
    const hold = RISE_MS + Math.max(0, durationMs - 400)
    // Timers, since an animation that is cut short would leave the form open for ever.
    const fading = setTimeout(() => {
      opacity.value = withTiming(0, {duration: FADE_MS})
    }, hold)
    const ending = setTimeout(done, hold + FADE_MS)
    return () => {
      clearTimeout(fading)
      clearTimeout(ending)
    }
  }, [visible, durationMs, size, opacity])

  if (!visible) return null
  return (
    <View style={styles.layer}>
      <Animated.View style={[styles.mark, {backgroundColor: color}, shape]}>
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
    alignItems: 'center',
    justifyContent: 'center',
  },
})
