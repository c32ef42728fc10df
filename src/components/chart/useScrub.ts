import {useRef} from 'react'
import type {GestureResponderEvent, ViewProps} from 'react-native'

/** A finger that drifts no further than this has tapped. */
const SLOP = 10

type Scrub = {
  /** Follows the finger; `x` counts from the left edge of the plot. */
  onScrub(x: number): void
  /** When taps count, a finger is followed only once it goes sideways. */
  onTap?(x: number): void
  /** The finger has left. */
  onEnd?(): void
}

/**
 * Handlers for the plot and for one view that fills it. The inner one has every touch at first, and gives
 * it to the page that wants to scroll; from the first stroke sideways on the plot keeps it.
 */
export function useScrub({onScrub, onTap, onEnd}: Scrub): {plot: ViewProps; touches: ViewProps} {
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
    onResponderRelease: onEnd,
    onResponderTerminate: onEnd,
    onResponderTerminationRequest: () => false,
  }
  const touches: ViewProps = {
    onStartShouldSetResponder: () => true,
    onResponderGrant: onTap ? undefined : follow,
    onResponderMove: onTap ? undefined : follow,
    onResponderRelease(event) {
      const {across, down} = travelOf(event)
      if (!scrubbing.current && Math.hypot(across, down) <= SLOP) {
        onTap?.(event.nativeEvent.locationX)
      }
      onEnd?.()
    },
    onResponderTerminate() {
      // The plot may have taken the touch over.
      if (!scrubbing.current) onEnd?.()
    },
  }
  return {plot, touches}
}
