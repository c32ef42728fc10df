import {ActivityIndicator, Pressable, StyleSheet, Text} from 'react-native'
import {useColors} from '@/stores/theme'
import {Icon, type IconName} from './Icon'
import {useInk} from './ink'
import {space, type} from './look'

type Props = {
  icon: IconName
  /** Read out in place of the short text. */
  label: string
  /** Without it the button is round. */
  text?: string
  /** At work: a press ends that. */
  active?: boolean
  /** A spinner stands in the icon's place, and nothing can be pressed. */
  busy?: boolean
  onPress(): void
}

/** A small helper beside a field, such as its microphone or its camera. */
export function PillButton({icon, label, text, active, busy, onPress}: Props) {
  const colors = useColors()
  const ink = useInk()
  const color = active ? colors.primaryText : ink.primary
  return (
    <Pressable
      role="button"
      aria-label={label}
      aria-busy={busy}
      disabled={busy}
      hitSlop={space.s}
      onPress={onPress}
      style={({pressed}) => [
        text ? styles.pill : styles.round,
        {
          backgroundColor: active ? colors.primary : colors.surface,
          borderColor: active ? colors.primary : colors.border,
        },
        pressed && styles.pressed,
      ]}
    >
      {busy ? (
        <ActivityIndicator size={13} color={color} />
      ) : (
        <Icon name={icon} size={text ? 13 : 17} color={color} />
      )}
      {!!text && <Text style={[styles.text, {color}]}>{text}</Text>}
    </Pressable>
  )
}

const HEIGHT = 42

const styles = StyleSheet.create({
  round: {
    width: HEIGHT,
    height: HEIGHT,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: HEIGHT / 2,
  },
  pill: {
    minHeight: HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: space.m,
    borderWidth: 1,
    borderRadius: HEIGHT / 2,
  },
  text: {...type.small, flexShrink: 1, fontWeight: '600'},
  pressed: {opacity: 0.7},
})
