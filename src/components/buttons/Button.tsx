import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native'
import {type Palette, useColors} from '@/stores/theme'
import type {IconName} from '../icons/Icon'
import {LineIcon} from '../icons/LineIcon'
import {GroundColor, type Tone, useTone} from '../ink'
import {radius, space, TOUCH, tint, tintOn} from '../look'
import {Spinner} from '../states/Spinner'
import {Text} from '../Text'
import {Touch} from '../Touch'

type Kind = 'primary' | 'secondary' | 'danger'

type Props = {
  label: string
  onPress(): void
  kind?: Kind
  /** Instead of the colour of its kind, for what means more than yes or no, such as a pause. */
  color?: string
  icon?: IconName
  /** For a button beside or inside something else. None is solid: white on amber needs large letters. */
  small?: boolean
  /** A spinner stands in the label's place, and nothing can be pressed. */
  busy?: boolean
  disabled?: boolean
  style?: StyleProp<ViewStyle>
}

const TONES = {primary: 'onPrimary', secondary: 'plain', danger: 'error'} as const satisfies Record<
  Kind,
  Tone
>

export function Button({
  label,
  onPress,
  kind = 'primary',
  color: own,
  icon,
  small,
  busy,
  disabled,
  style,
}: Props) {
  const colors = useColors()
  const color = own ?? (small && kind === 'primary' ? colors.primary : undefined)
  const ink = useTone(TONES[kind], color)
  const box = color ? tinted(colors.surface, color) : boxOf(kind, colors)
  const size = small ? 'small' : kind === 'primary' && !color ? 'action' : 'body'
  return (
    <Touch
      label={label}
      aria-busy={busy}
      disabled={disabled || busy}
      onPress={onPress}
      style={[
        styles.button,
        small && styles.small,
        box,
        disabled && styles.disabled,
        busy && styles.busy,
        style,
      ]}
    >
      <View style={[styles.words, busy && styles.hidden]}>
        {icon && (
          <LineIcon
            name={icon}
            kind={size}
            size={small ? 13 : 16}
            color={kind === 'secondary' && !color ? colors.textSecondary : ink}
          />
        )}
        <GroundColor value={box.backgroundColor}>
          <Text
            bold
            kind={size}
            tone={TONES[kind]}
            color={color}
            style={[styles.label, !icon && styles.centred]}
          >
            {label}
          </Text>
        </GroundColor>
      </View>
      {busy && <Spinner aria-hidden style={StyleSheet.absoluteFill} color={ink} />}
    </Touch>
  )
}

const tinted = (surface: string, color: string) => ({
  backgroundColor: tintOn(surface, color, 0.13),
  borderColor: tint(color, 0.4),
})

/** Unlike cards and fields, a button has a shade that says: press me. */
const boxOf = (kind: Kind, {primary, surface, border, error, textSecondary}: Palette) =>
  ({
    primary: {backgroundColor: primary, borderColor: primary},
    secondary: {backgroundColor: tintOn(surface, textSecondary, 0.16), borderColor: border},
    danger: tinted(surface, error),
  })[kind]

const styles = StyleSheet.create({
  button: {
    minHeight: 50,
    alignItems: 'center',
    paddingHorizontal: space.l,
    paddingVertical: space.m,
    borderWidth: 1,
    borderRadius: radius.control,
  },
  small: {minHeight: TOUCH, paddingHorizontal: space.m, paddingVertical: 9},
  words: {flexDirection: 'row', gap: space.s},
  // Beside an icon a second line begins below the first.
  label: {flexShrink: 1},
  centred: {textAlign: 'center'},
  disabled: {opacity: 0.45},
  busy: {opacity: 0.7},
  hidden: {opacity: 0},
})
