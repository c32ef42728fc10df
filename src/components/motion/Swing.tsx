import type {StyleProp, ViewStyle} from 'react-native'
import Animated, {useReducedMotion} from 'react-native-reanimated'

type Look = Pick<ViewStyle, 'opacity' | 'transform'>

type Props = {
  from: Look
  to: Look
  /** Of one way, in milliseconds; the way back takes as long. */
  duration: number
  delay?: number
  style?: StyleProp<ViewStyle>
  children?: React.ReactNode
}

/** Decoration that goes slowly to and fro for ever, and rests where less motion is wanted. */
export function Swing({from, to, duration, delay = 0, style, children}: Props) {
  const lessMotion = useReducedMotion()
  const swing = {
    animationName: {from, to},
    animationDuration: duration,
    animationDelay: delay,
    animationDirection: 'alternate',
    animationIterationCount: 'infinite',
    animationTimingFunction: 'ease-in-out',
  } as const
  return (
    <Animated.View aria-hidden style={[{pointerEvents: 'none'}, from, style, !lessMotion && swing]}>
      {children}
    </Animated.View>
  )
}
