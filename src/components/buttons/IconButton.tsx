import {type StyleProp, StyleSheet, type ViewStyle} from 'react-native'
import {Icon, type IconName} from '../icons/Icon'
import {radius} from '../look'
import {Touch} from '../Touch'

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
  <Touch label={label} onPress={onPress} style={[styles.button, style]}>
    <Icon name={icon} size={18} color={color} />
  </Touch>
)

const styles = StyleSheet.create({button: {alignItems: 'center', borderRadius: radius.round}})
