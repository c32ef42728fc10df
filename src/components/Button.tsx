import {
  ActivityIndicator,
  Pressable,
  type StyleProp,
  StyleSheet,
  Text,
  View,
  type ViewStyle,
} from 'react-native'
import {type Palette, useColors} from '@/stores/theme'
import {Icon, type IconName} from './Icon'
import {readableOn} from './ink'
import {radius, space, TOUCH, tint, type} from './look'

type Kind = 'primary' | 'secondary' | 'danger'

type Props = {
  label: string
  onPress(): void
  kind?: Kind
  labelColor?: string
  icon?: IconName
  /** For a button beside or inside something else. */
  small?: boolean
  /** A spinner stands in the label's place, and nothing can be pressed. */
  busy?: boolean
  disabled?: boolean
  style?: StyleProp<ViewStyle>
}

export function Button({
  label,
  onPress,
  kind = 'primary',
  labelColor,
  icon,
  small,
  busy,
  disabled,
  style,
}: Props) {
  const colors = useColors()
  const {box, text, mark} = looks(kind, colors)
  const color = labelColor ?? text
  return (
    <Pressable
      role="button"
      aria-label={label}
      aria-busy={busy}
      disabled={disabled || busy}
      onPress={onPress}
      style={({pressed}) => [
        styles.button,
        small && styles.small,
        box,
        pressed && styles.pressed,
        disabled && styles.disabled,
        busy && styles.busy,
        style,
      ]}
    >
      <View style={[styles.words, busy && styles.hidden]}>
        {icon && <Icon name={icon} size={small ? 13 : 16} color={mark} />}
        <Text style={[small ? styles.smallLabel : styles.label, {color}]}>{label}</Text>
      </View>
      {busy && <ActivityIndicator style={StyleSheet.absoluteFill} size="small" color={color} />}
    </Pressable>
  )
}

function looks(kind: Kind, colors: Palette): {box: ViewStyle; text: string; mark: string} {
  switch (kind) {
    case 'primary':
      return {
        box: {backgroundColor: colors.primary, borderColor: colors.primary},
        text: colors.primaryText,
        mark: colors.primaryText,
      }
    case 'secondary':
      return {
        box: {backgroundColor: colors.surface, borderColor: colors.border},
        text: colors.text,
        mark: colors.textSecondary,
      }
    case 'danger':
      return {
        box: {backgroundColor: colors.surface, borderColor: tint(colors.error, 0.4)},
        text: readableOn(colors.surface, colors.error),
        mark: colors.error,
      }
  }
}

const styles = StyleSheet.create({
  button: {
    minHeight: 50,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: space.l,
    paddingVertical: space.m,
    borderWidth: 1,
    borderRadius: radius.control,
  },
  small: {minHeight: TOUCH, paddingHorizontal: space.m, paddingVertical: 9},
  words: {flexDirection: 'row', alignItems: 'center', gap: space.s},
  label: {...type.strong, flexShrink: 1, textAlign: 'center', fontWeight: '700'},
  smallLabel: {...type.small, flexShrink: 1, textAlign: 'center', fontWeight: '600'},
  pressed: {opacity: 0.8},
  disabled: {opacity: 0.45},
  busy: {opacity: 0.7},
  hidden: {opacity: 0},
})
