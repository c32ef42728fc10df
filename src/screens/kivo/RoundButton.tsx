import {StyleSheet, View} from 'react-native'
import {Icon, type IconName} from '@/components/icons/Icon'
import {useTone} from '@/components/ink'
import {CHOSEN, radius, TOUCH, tintOn} from '@/components/look'
import {Touch} from '@/components/Touch'
import {useColors} from '@/stores/theme'

type Props = {
  icon: IconName
  label: string
  /** Filled while it is busy, or tinted while it is chosen. */
  active?: 'busy' | 'chosen' | false
  disabled?: boolean
  onPress(): void
}

export function RoundButton({icon, label, active, disabled, onPress}: Props) {
  const quiet = useTone('quiet')
  const {background, error, primary, primaryText} = useColors()
  const looks = {
    busy: {ground: error, ink: primaryText},
    chosen: {ground: tintOn(background, primary, CHOSEN), ink: primary},
  }
  const look = active ? looks[active] : {ground: undefined, ink: quiet}
  return (
    <Touch
      label={label}
      disabled={disabled}
      onPress={onPress}
      style={[styles.target, disabled && styles.disabled]}
    >
      <View style={[styles.disc, {backgroundColor: look.ground}]}>
        <Icon name={icon} size={18} color={look.ink} />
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
