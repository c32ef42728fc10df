import {StyleSheet} from 'react-native'
import {useColors} from '@/stores/theme'
import {Knob} from '../form/SwitchRow'
import {Chevron} from '../icons/Chevron'
import type {IconName} from '../icons/Icon'
import {IconBadge} from '../icons/IconBadge'
import {GroundColor} from '../ink'
import {NameAndNote} from '../labels/NameAndNote'
import {radius, space, tint, tintOn} from '../look'
import {Touch} from '../Touch'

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
  /** Can't be pressed, since what it is for goes on right now. */
  busy?: boolean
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
  busy,
}: Props) {
  const {surface, border, primary} = useColors()
  const color = iconColor ?? primary
  const ground = isOn ? tintOn(surface, color, 0.13) : surface
  return (
    <Touch
      role={isOn === undefined ? 'button' : 'switch'}
      label={subtitle ? `${title}, ${subtitle}` : title}
      aria-expanded={expanded}
      aria-checked={isOn}
      aria-busy={busy}
      disabled={disabled || busy}
      onPress={onPress}
      style={[
        styles.row,
        {backgroundColor: ground, borderColor: expanded ? primary : border},
        isOn && {borderColor: tint(color, 0.4)},
        disabled && styles.disabled,
      ]}
    >
      {icon && <IconBadge icon={icon} color={iconColor} />}
      <GroundColor value={ground}>
        <NameAndNote name={title} note={subtitle} />
      </GroundColor>
      {isOn === undefined ? <Chevron expanded={expanded} /> : <Knob on={isOn} />}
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
  disabled: {opacity: 0.45},
})
