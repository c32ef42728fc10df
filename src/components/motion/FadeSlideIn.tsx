import {type ReactNode, useEffect} from 'react'
import type {StyleProp, ViewStyle} from 'react-native'
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'

type Props = {
  children: ReactNode
  /** Each new value plays the entrance again. */
  triggerKey?: unknown
  duration?: number
  distance?: number
  style?: StyleProp<ViewStyle>
}

/** Lets its content fade in while it rises; at once when the system asks for less motion. */
export function FadeSlideIn({children, triggerKey, duration = 280, distance = 12, style}: Props) {
  const progress = useSharedValue(0)
  const entering = useAnimatedStyle(() => ({
    opacity: progress.value,
    transform: [{translateY: (1 - progress.value) * distance}],
  }))

  // biome-ignore lint/correctness/useExhaustiveDependencies: another duration alone replays nothing.
  useEffect(() => {
    progress.value = 0
    progress.value = withTiming(1, {duration, easing: Easing.inOut(Easing.ease)})
  }, [triggerKey])

  return <Animated.View style={[style, entering]}>{children}</Animated.View>
}
