import type {ReactNode} from 'react'
import type {StyleProp, ViewStyle} from 'react-native'
import Animated, {useReducedMotion} from 'react-native-reanimated'

type Props = {
  /** The scales between which it swells and shrinks. */
  from?: number
  to?: number
  still?: boolean
  style?: StyleProp<ViewStyle>
  children?: ReactNode
}

/** Says that the phone is listening. */
export function Pulse({from = 1, to = 1.35, still, style, children}: Props) {
  const lessMotion = useReducedMotion()
  const pulse = {
    animationName: {from: {transform: [{scale: from}]}, to: {transform: [{scale: to}]}},
    animationDuration: 600,
    animationDirection: 'alternate',
    animationIterationCount: 'infinite',
    animationTimingFunction: 'ease-in-out',
  } as const
  return <Animated.View style={[style, !still && !lessMotion && pulse]}>{children}</Animated.View>
}
