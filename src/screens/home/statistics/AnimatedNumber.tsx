import {type ComponentProps, useEffect, useState} from 'react'
import {Animated} from 'react-native'
import {useReducedMotion} from 'react-native-reanimated'
import {Text} from '@/components/Text'

type Props = {
  kind: ComponentProps<typeof Text>['kind']
  value: number
  /** Also for every number on the way. */
  formatter(value: number): string
  duration?: number
}

/** Counts up to its value, and on from wherever it stands when that changes. */
export function AnimatedNumber({value, formatter, duration = 550, kind}: Props) {
  const isStill = useReducedMotion()
  const [count] = useState(() => new Animated.Value(0))
  const [shown, show] = useState(0)

  useEffect(() => {
    const listener = count.addListener(step => show(step.value))
    const counting = Animated.timing(count, {
      toValue: value,
      duration: isStill ? 0 : duration,
      useNativeDriver: false,
    })
    counting.start()
    return () => {
      count.removeListener(listener)
      counting.stop()
    }
  }, [count, value, duration, isStill])

  return (
    <Text bold kind={kind} aria-label={formatter(value)}>
      {formatter(shown)}
    </Text>
  )
}
