import type {Ref} from 'react'
import {
  Pressable,
  type PressableProps,
  type StyleProp,
  StyleSheet,
  type View,
  type ViewStyle,
} from 'react-native'
import {TOUCH} from './look'

type Props = Omit<PressableProps, 'style' | 'children' | 'aria-label' | 'accessibilityLabel'> & {
  ref?: Ref<View>
  /** Read out in place of the words inside; needed where there are none. */
  label?: string
  style?: StyleProp<ViewStyle>
  children?: React.ReactNode
}

/**
 * Whatever can be pressed: a button unless `role` says otherwise, never smaller than a thumb needs, and
 * paler while it is held. What looks smaller, such as a chip, stands inside.
 */
export const Touch = ({label, style, disabled, ...props}: Props) => (
  <Pressable
    role="button"
    aria-label={label}
    disabled={disabled}
    style={({pressed}) => [styles.target, style, pressed && styles.pressed]}
    {...props}
  />
)

const styles = StyleSheet.create({
  target: {minWidth: TOUCH, minHeight: TOUCH, justifyContent: 'center'},
  pressed: {opacity: 0.7},
})
