import {StyleSheet, View} from 'react-native'
import {useColors} from '@/stores/theme'
import {Knob} from './form/SwitchRow'
import {Icon, type IconName} from './Icon'
import {radius, space, tint, tintOn} from './look'
import {Text} from './Text'
import {Touch} from './Touch'

type Props = {
  icon?: IconName
  title: string
  subtitle?: string
  onPress(): void
  /** For a row that opens and closes what stands under it. */
  expanded?: boolean
  /** For a row that switches something; it takes on the icon's colour while that is on. */
  isOn?: boolean
  iconColor?: string
  disabled?: boolean
}

/** A whole row that leads somewhere, with a line that says what for. */
export function RowButton({
  icon,
  title,
  subtitle,
  onPress,
  expanded,
  isOn,
  iconColor,
  disabled,
}: Props) {
  const {surface, border, primary, textSecondary} = useColors()
  const color = iconColor ?? primary
  const mark = expanded === undefined ? 'chevron-right' : expanded ? 'chevron-up' : 'chevron-down'
  return (
    <Touch
      role={isOn === undefined ? 'button' : 'switch'}
      label={subtitle ? `${title}, ${subtitle}` : title}
      aria-expanded={expanded}
      aria-checked={isOn}
      disabled={disabled}
      onPress={onPress}
      style={[
        styles.row,
        {backgroundColor: surface, borderColor: expanded ? primary : border},
        isOn && {backgroundColor: tintOn(surface, color, 0.13), borderColor: tint(color, 0.4)},
      ]}
    >
      {icon && (
        <View style={[styles.badge, {backgroundColor: tint(color, 0.16)}]}>
          <Icon name={icon} size={17} color={color} />
        </View>
      )}
      <View style={styles.words}>
        <Text kind="strong">{title}</Text>
        {!!subtitle && (
          <Text kind="small" tone="quiet">
            {subtitle}
          </Text>
        )}
      </View>
      {isOn === undefined ? (
        <Icon name={mark} size={14} color={textSecondary} />
      ) : (
        <Knob on={isOn} />
      )}
    </Touch>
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
})
