import {Pressable, type StyleProp, StyleSheet, type ViewStyle} from 'react-native'
import {Icon, type IconName} from './Icon'
import {radius, TOUCH} from './look'

type Props = {
  icon: IconName
  /** Read out, since nothing is written on it. */
  label: string
  color: string
  onPress(): void
  style?: StyleProp<ViewStyle>
}

/** An icon alone, as large as a thumb needs. */
export const IconButton = ({icon, label, color, onPress, style}: Props) => (
  <Pressable
    role="button"
    aria-label={label}
    onPress={onPress}
    style={({pressed}) => [styles.button, style, pressed && styles.pressed]}
  >
    <Icon name={icon} size={18} color={color} />
  </Pressable>
)

const styles = StyleSheet.create({
  button: {
    width: TOUCH,
    height: TOUCH,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
  },
  pressed: {opacity: 0.6},
})
