import {useLayoutEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import {create} from 'zustand'

/** A tap that comes sooner isn't meant for what has just appeared. */
const DOUBLE_TAP_MS = 300

const useShield = create(() => ({isUp: false}))
let lowering: ReturnType<typeof setTimeout> | undefined

/** The second tap of a double tap would hit what now stands where the first found its button. */
export function ignoreDoubleTap(): void {
  clearTimeout(lowering)
  useShield.setState({isUp: true})
  lowering = setTimeout(() => useShield.setState({isUp: false}), DOUBLE_TAP_MS)
}

/** For whatever covers a screen: a tap opens it, and another closes it. */
export function useTapShield(isOpen: boolean): void {
  useLayoutEffect(() => {
    if (!isOpen) return
    ignoreDoubleTap()
    return ignoreDoubleTap
  }, [isOpen])
}

/** Stands last in every window, as the topmost thing. */
export function TapShield() {
  const {isUp} = useShield()
  // The phone leaves out what draws nothing, unless it is told to keep it.
  return (
    isUp && (
      <View
        testID="tap-shield"
        collapsable={false}
        // A trembling finger comes down more than twice.
        onTouchStart={ignoreDoubleTap}
        style={StyleSheet.absoluteFill}
      />
    )
  )
}
