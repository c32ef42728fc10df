import {type ComponentProps, useEffect, useRef, useState} from 'react'
import {Easing} from 'react-native'
import {useReducedMotion} from 'react-native-reanimated'
import {Text} from '@/components/Text'

type Props = {
  kind: ComponentProps<typeof Text>['kind']
  value: number
  /** Also for every number on the way. */
  formatter(value: number): string
  duration?: number
}

const ease = Easing.inOut(Easing.ease)

/** Counts up to its value, and on from wherever it stands when that changes. */
export function AnimatedNumber({value, formatter, duration = 550, kind}: Props) {
  const isStill = useReducedMotion()
  const reached = useRef(0)
  const [shown, show] = useState(0)

  useEffect(() => {
    const from = reached.current
    const start = Date.now()
    let frame = 0
    function step() {
      const progress = isStill ? 1 : Math.min(1, (Date.now() - start) / duration)
      reached.current = from + (value - from) * ease(progress)
      show(reached.current)
      if (progress < 1) frame = requestAnimationFrame(step)
    }
    step()
    return () => cancelAnimationFrame(frame)
  }, [value, duration, isStill])

  return (
    <Text bold kind={kind} aria-label={formatter(value)}>
      {formatter(shown)}
    </Text>
  )
}
