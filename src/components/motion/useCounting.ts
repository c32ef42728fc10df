import {useEffect, useRef, useState} from 'react'
import {useReducedMotion} from 'react-native-reanimated'
import {readStopwatch} from '@/platform/clock'

/** `ease` turns the part of the time that has passed into the part of the way, both from 0 to 1. */
type Run = {duration: number; ease(progress: number): number}

/** Counts up to a value, and on from there when it changes. Users who want less motion see it at once. */
export function useCounting(value: number, {duration, ease}: Run): number {
  const isStill = useReducedMotion()
  const reached = useRef(0)
  const [shown, show] = useState(isStill ? value : 0)

  useEffect(() => {
    const from = reached.current
    const start = readStopwatch()
    let frame = 0
    function step() {
      const progress = isStill ? 1 : Math.min(1, (readStopwatch() - start) / duration)
      reached.current = from + (value - from) * ease(progress)
      show(reached.current)
      if (progress < 1) frame = requestAnimationFrame(step)
    }
    step()
    return () => cancelAnimationFrame(frame)
  }, [value, duration, ease, isStill])

  return shown
}
