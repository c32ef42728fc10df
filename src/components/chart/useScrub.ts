import {useRef} from 'react'
import type {GestureResponderEvent, ViewProps} from 'react-native'

/** A finger that drifts no further than this has tapped. */
const SLOP = 10

type Scrub = {
  /** Follows the finger; `x` counts from the left edge of the plot. */
  onScrub(x: number): void
  /** When taps count, a drag has to go sideways: the page keeps its own scrolling. */
  onTap?(x: number): void
}

/** Handlers for the plot and, for its taps, for one view that fills it. */
export function useScrub({onScrub, onTap}: Scrub): {plot: ViewProps; taps: ViewProps} {
  const start = useRef({x: 0, y: 0})
  const scrubbing = useRef(false)

  const travelOf = ({nativeEvent: {pageX, pageY}}: GestureResponderEvent) => ({
    across: Math.abs(pageX - start.current.x),
    down: Math.abs(pageY - start.current.y),
  })
  const follow = (event: GestureResponderEvent) => onScrub(event.nativeEvent.locationX)

  const plot: ViewProps = {
    onStartShouldSetResponderCapture({nativeEvent}) {
      start.current = {x: nativeEvent.pageX, y: nativeEvent.pageY}
      scrubbing.current = false
      return false
    },
    onStartShouldSetResponder: () => !onTap,
    onMoveShouldSetResponder(event) {
      const {across, down} = travelOf(event)
      return across > SLOP && across > down
    },
    onResponderGrant(event) {
      scrubbing.current = true
      follow(event)
      // Keeps the scroll view around it still.
      return true
    },
    onResponderMove: follow,
    onResponderTerminationRequest: () => false,
  }
  const taps: ViewProps = {
    onStartShouldSetResponder: () => !!onTap,
    onResponderRelease(event) {
      const {across, down} = travelOf(event)
      if (!scrubbing.current && Math.hypot(across, down) <= SLOP) {
        onTap?.(event.nativeEvent.locationX)
      }
    },
  }
  return {plot, taps}
}
