import {useEffect} from 'react'
import {Easing, type SharedValue, useSharedValue, withTiming} from 'react-native-reanimated'
import type {LiveNumber} from '@/screens/liveCar/car/liveNumbers'
import {fractionOf} from './scale'

const RUN = {duration: 350, easing: Easing.out(Easing.quad)}
/** Values that come faster move smoothly by themselves; runs begun anew for each would never get on. */
const STREAM_MS = 100

/** How far a gauge is turned up, from 0 to 1; whatever moves in it follows this, outside React. */
export function useFraction(number: LiveNumber, min: number, max: number): SharedValue<number> {
  const fraction = useSharedValue(fractionOf(number.get(), min, max))
  useEffect(() => {
    let target = fraction.get()
    let changed = Number.NEGATIVE_INFINITY
    function follow() {
      const next = fractionOf(number.get(), min, max)
      if (next === target) return
      const now = performance.now()
      const isStream = now - changed < STREAM_MS
      target = next
      changed = now
      fraction.set(isStream ? next : withTiming(next, RUN))
    }
    follow()
    return number.subscribe(follow)
  }, [number, min, max, fraction])
  return fraction
}
