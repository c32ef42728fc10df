import {type Ref, useLayoutEffect, useRef} from 'react'
import {
  type GestureResponderEvent,
  Pressable,
  type PressableProps,
  type StyleProp,
  StyleSheet,
  type View,
  type ViewStyle,
} from 'react-native'
import {readStopwatch} from '@/platform/clock'
import {Hearing} from './aloud/Live'
import {ignoreDoubleTap} from './dialogs/TapShield'
import {AROUND, TOUCH} from './look'

type Props = Omit<
  PressableProps,
  'style' | 'children' | 'aria-label' | 'accessibilityLabel' | 'accessibilityHint'
> & {
  ref?: Ref<View>
  /** Read out in place of the words inside; needed where there are none. */
  label?: string
  /** What a press does, where its label doesn't say so. Only read out. */
  hint?: string
  /** It changes at each press, or moves what stands around it, as every switch and fold does. */
  shifts?: boolean
  style?: StyleProp<ViewStyle>
  children?: React.ReactNode
}

/**
 * Whatever can be pressed: a button unless `role` says otherwise, never smaller than a thumb needs, and
 * paler while it is held. What looks smaller, such as a chip, stands inside.
 */
export function Touch({label, hint, shifts, style, disabled, onPress, children, ...props}: Props) {
  const isUnsteady = shifts || props.role === 'switch' || props['aria-expanded'] !== undefined
  const pressedAt = useRef(Number.NEGATIVE_INFINITY)
  useLayoutEffect(
    () => () => {
      // What stood below it has moved under the finger.
      if (readStopwatch() - pressedAt.current < GONE_MS) ignoreDoubleTap()
    },
    [],
  )
  function press(event: GestureResponderEvent) {
    pressedAt.current = readStopwatch()
    if (isUnsteady) ignoreDoubleTap()
    onPress?.(event)
  }
  return (
    <Pressable
      role="button"
      aria-label={label && hint ? `${label}. ${hint}` : label}
      disabled={disabled}
      hitSlop={AROUND}
      onPress={press}
      style={({pressed}) => [styles.target, style, pressed && styles.pressed]}
      {...props}
    >
      {/* A button is no news, even inside some. */}
      <Hearing value={undefined}>{children}</Hearing>
    </Pressable>
  )
}

/** A button that goes so soon after its press has gone by it. */
const GONE_MS = 1000

const styles = StyleSheet.create({
  target: {minWidth: TOUCH, minHeight: TOUCH, justifyContent: 'center'},
  pressed: {opacity: 0.7},
})
