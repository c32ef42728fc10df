import {StyleSheet, View} from 'react-native'
import {Icon, type IconName} from '@/components/icons/Icon'
import {useTone} from '@/components/ink'
import {radius, TOUCH} from '@/components/look'
import {Touch} from '@/components/Touch'
import {useColors} from '@/stores/theme'

type Props = {
  icon: IconName
  label: string
  /** The colour that fills the button while it is active. */
  active?: 'primary' | 'error' | false
  disabled?: boolean
  onPress(): void
}

export function RoundButton({icon, label, active, disabled, onPress}: Props) {
  const colors = useColors()
  const quiet = useTone('quiet')
  return (
    <Touch
      label={label}
      disabled={disabled}
      onPress={onPress}
      style={[styles.target, disabled && styles.disabled]}
    >
      <View style={[styles.disc, active && {backgroundColor: colors[active]}]}>
        <Icon name={icon} size={18} color={active ? colors.primaryText : quiet} />
      </View>
    </Touch>
  )
}

const styles = StyleSheet.create({
  target: {alignItems: 'center'},
  disabled: {opacity: 0.45},
  disc: {
    width: TOUCH - 4,
    height: TOUCH - 4,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
  },
})
