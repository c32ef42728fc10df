import {useEffect, useRef, useState} from 'react'
import {useReducedMotion} from 'react-native-reanimated'
import type {LiveNumber} from '@/screens/liveCar/car/liveNumbers'

type Run = {from: number; to: number; start: number}

/** The figure to show while it runs to each new value; null without one. Draws only when it changes. */
export function useCountingNumber(
  number: LiveNumber,
  decimals = 0,
  step = 1,
  duration = 400,
): number | null {
  const jumps = useReducedMotion()
  const perUnit = step > 1 ? 1 / step : 10 ** decimals
  const [shown, show] = useState(() => rounded(number.get(), perUnit))
  const run = useRef<Run>(null)

  useEffect(() => {
    let target: number | null | undefined
    let stop = () => {}

    function count(run: Run) {
      const reached = positionOf(run, duration)
      show(rounded(reached, perUnit))
      if (reached === run.to) stop()
    }
    function follow() {
      const to = number.get()
      if (to === target) return
      target = to
      stop()
      if (to === null) return show(null)
      const from = run.current && !jumps ? positionOf(run.current, duration) : to
      const next = {from, to, start: performance.now()}
      run.current = next
      if (from === to) count(next)
      else stop = eachTick(() => count(next))
    }

    follow()
    const off = number.subscribe(follow)
    return () => {
      off()
      stop()
    }
  }, [number, perUnit, jumps, duration])
  return shown
}

/** Where a run is now: it is fast at first, then ever slower. */
function positionOf({from, to, start}: Run, duration: number): number {
  const left = 1 - Math.min(1, (performance.now() - start) / duration)
  return to + (from - to) * left ** 2
}

const rounded = (value: number | null, perUnit: number) =>
  value === null ? null : Math.round(value * perUnit) / perUnit

const TICK_MS = 33
const counting = new Set<() => void>()
let clock: ReturnType<typeof setInterval> | undefined

/** All figures count together, so that the screen is drawn once for them all. Nobody reads faster. */
function eachTick(count: () => void): () => void {
  counting.add(count)
  clock ??= setInterval(() => {
    for (const next of counting) next()
  }, TICK_MS)
  return () => {
    counting.delete(count)
    if (counting.size) return
    clearInterval(clock)
    clock = undefined
  }
}
