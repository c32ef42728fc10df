import type {ReactNode} from 'react'
import {Pressable, type StyleProp, StyleSheet, Text, type ViewStyle} from 'react-native'
import {useColors} from '@/stores/theme'
import {Icon, type IconName} from '../Icon'
import {useBox} from './box'
import {useLabel} from './Labelled'

type Props = {
  text: string | null | undefined
  placeholder?: string
  icon?: IconName
  onPress(): void
  disabled?: boolean
  style?: StyleProp<ViewStyle>
  /** Drawn in place of the text, which is still read out. */
  children?: ReactNode
}

/** Looks like a text field and opens something to pick from. */
export function TapField({
  text,
  placeholder = '',
  icon = 'chevron-down',
  onPress,
  disabled,
  style,
  children,
}: Props) {
  const colors = useColors()
  const label = useLabel()
  const box = useBox({error: label?.error})
  return (
    <Pressable
      role="button"
      aria-label={[label?.text, text || placeholder].filter(Boolean).join(', ')}
      disabled={disabled}
      onPress={onPress}
      style={({pressed}) => [box, styles.row, pressed && styles.pressed, style]}
    >
      {children ?? (
        <Text style={[styles.text, {color: text ? colors.text : colors.textSecondary}]}>
          {text || placeholder}
        </Text>
      )}
      {!disabled && <Icon name={icon} size={15} color={colors.primary} />}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', gap: 10},
  text: {flex: 1, fontSize: 16, lineHeight: 24},
  pressed: {opacity: 0.7},
})
