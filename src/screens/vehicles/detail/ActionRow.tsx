import type {ReactNode} from 'react'
import {Pressable, type StyleProp, StyleSheet, Text, View, type ViewStyle} from 'react-native'
import {Icon, type IconName} from '@/components/Icon'
import {radius, space, tint, type} from '@/components/look'
import {useColors} from '@/stores/theme'

type Props = {
  icon: IconName
  iconColor: string
  title: string
  hint?: string
  /** Without it the row only tells something. */
  onPress?(): void
  /** For a row that switches something. */
  isOn?: boolean
  disabled?: boolean
  style?: StyleProp<ViewStyle>
  /** At the right end. */
  children?: ReactNode
}

export function ActionRow({
  icon,
  iconColor,
  title,
  hint,
  onPress,
  isOn,
  disabled,
  style,
  children,
}: Props) {
  const colors = useColors()
  const look = [styles.row, {backgroundColor: colors.surface, borderColor: colors.border}, style]
  const content = (
    <>
      <View style={[styles.circle, {backgroundColor: tint(iconColor, 0.14)}]}>
        <Icon name={icon} size={16} color={iconColor} />
      </View>
      <View style={styles.words}>
        <Text style={[type.strong, {color: colors.text}]}>{title}</Text>
        {!!hint && <Text style={[type.caption, {color: colors.textSecondary}]}>{hint}</Text>}
      </View>
      {children}
    </>
  )
  if (!onPress) return <View style={look}>{content}</View>
  return (
    <Pressable
      role={isOn === undefined ? 'button' : 'switch'}
      aria-checked={isOn}
      aria-label={title}
      disabled={disabled}
      onPress={onPress}
      style={({pressed}) => [look, pressed && styles.pressed]}
    >
      {content}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  row: {
    minHeight: 60,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.m,
    paddingHorizontal: space.m,
    paddingVertical: 10,
    borderWidth: 1,
    borderRadius: radius.m,
  },
  circle: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
  },
  words: {flex: 1, gap: 1},
  pressed: {opacity: 0.7},
})
