import {Pressable, StyleSheet, Text, View} from 'react-native'
import {useColors} from '@/stores/theme'
import {Icon, type IconName} from './Icon'
import {radius, space, tint, type} from './look'

type Props = {
  icon?: IconName
  title: string
  subtitle?: string
  onPress(): void
  /** For a row that opens and closes what stands under it. */
  expanded?: boolean
}

/** A whole row that leads somewhere, with a line that says what for. */
export function RowButton({icon, title, subtitle, onPress, expanded}: Props) {
  const {surface, border, primary, text, textSecondary} = useColors()
  const mark = expanded === undefined ? 'chevron-right' : expanded ? 'chevron-up' : 'chevron-down'
  return (
    <Pressable
      role="button"
      aria-label={subtitle ? `${title}, ${subtitle}` : title}
      aria-expanded={expanded}
      onPress={onPress}
      style={({pressed}) => [
        styles.row,
        {backgroundColor: surface, borderColor: expanded ? primary : border},
        pressed && styles.pressed,
      ]}
    >
      {icon && (
        <View style={[styles.badge, {backgroundColor: tint(primary, 0.16)}]}>
          <Icon name={icon} size={17} color={primary} />
        </View>
      )}
      <View style={styles.words}>
        <Text style={[type.strong, {color: text}]}>{title}</Text>
        {!!subtitle && <Text style={[type.small, {color: textSecondary}]}>{subtitle}</Text>}
      </View>
      <Icon name={mark} size={14} color={textSecondary} />
    </Pressable>
  )
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.m,
    paddingHorizontal: 14,
    paddingVertical: space.m,
    borderWidth: 1,
    borderRadius: radius.control,
  },
  badge: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.control,
  },
  words: {flex: 1, gap: 1},
  pressed: {opacity: 0.8},
})
