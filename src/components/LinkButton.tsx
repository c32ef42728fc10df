import {Pressable, StyleSheet, Text} from 'react-native'
import {Icon, type IconName} from './Icon'
import {useInk} from './ink'
import {space, TOUCH, type} from './look'

type Props = {
  label: string
  onPress(): void
  icon?: IconName
  /** For a way on, at the start of its line; the quiet way out stands below a step's real buttons. */
  onward?: boolean
}

export function LinkButton({label, onPress, icon, onward}: Props) {
  const {primary, textSecondary} = useInk()
  const color = onward ? primary : textSecondary
  return (
    <Pressable
      role="button"
      onPress={onPress}
      style={({pressed}) => [styles.target, onward && styles.onward, pressed && styles.pressed]}
    >
      {icon && <Icon name={icon} size={13} color={color} />}
      <Text style={[onward ? styles.onwardLabel : styles.label, {color}]}>{label}</Text>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  target: {
    minHeight: TOUCH,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.s,
  },
  onward: {alignSelf: 'flex-start'},
  pressed: {opacity: 0.7},
  label: {...type.body, flexShrink: 1, textAlign: 'center'},
  onwardLabel: {...type.small, flexShrink: 1, fontWeight: '600'},
})
