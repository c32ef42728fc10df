import {StyleSheet, View} from 'react-native'
import {Icon, type IconName} from '@/components/icons/Icon'
import {IconBadge} from '@/components/icons/IconBadge'
import {useTone} from '@/components/ink'
import {NameAndNote} from '@/components/labels/NameAndNote'
import {space} from '@/components/look'
import {Touch} from '@/components/Touch'
import {useT} from '@/i18n'
import {useLetterSize} from '@/platform/letters'

type Props = {
  icon: IconName
  label: string
  isHidden: boolean
  onOpen(): void
  /** Each is absent where it could do nothing. */
  onToggle?: () => void
  onMoveUp?: () => void
  onMoveDown?: () => void
}

export function ToolRow({icon, label, isHidden, onOpen, onToggle, onMoveUp, onMoveDown}: Props) {
  const t = useT()
  const flexBasis = NARROWEST * useLetterSize()
  const named = {tool: label}
  return (
    <View style={styles.row}>
      <Touch onPress={onOpen} style={[styles.tool, {flexBasis}, isHidden && styles.hidden]}>
        <IconBadge icon={icon} />
        <NameAndNote
          name={label}
          note={t(isHidden ? 'home_tools.hidden_badge' : 'home_tools.tap_to_open')}
        />
      </Touch>
      <View style={styles.controls}>
        <Control icon="arrow-up" label={t('home_tools.move_up', named)} onPress={onMoveUp} />
        <Control icon="arrow-down" label={t('home_tools.move_down', named)} onPress={onMoveDown} />
        <Control
          icon={isHidden ? 'eye-slash' : 'eye'}
          label={t('home_tools.on_home', named)}
          isOn={!isHidden}
          onPress={onToggle}
        />
      </View>
    </View>
  )
}

type ControlProps = {icon: IconName; label: string; isOn?: boolean; onPress?: () => void}

function Control({icon, label, isOn, onPress}: ControlProps) {
  const color = useTone(isOn ? 'primary' : 'quiet')
  return (
    <Touch
      role={isOn === undefined ? 'button' : 'switch'}
      shifts
      aria-checked={isOn}
      label={label}
      disabled={!onPress}
      onPress={onPress}
      style={[styles.control, !onPress && styles.off]}
    >
      <Icon name={icon} size={16} color={color} />
    </Touch>
  )
}

/** With less for its name, a tool has its buttons below. */
const NARROWEST = 180

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    alignItems: 'center',
    paddingRight: space.xs,
  },
  tool: {
    flexGrow: 1,
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-start',
    gap: space.m,
    paddingLeft: space.l,
    paddingVertical: space.m,
  },
  hidden: {opacity: 0.5},
  controls: {flexDirection: 'row', gap: space.xs},
  control: {alignItems: 'center'},
  off: {opacity: 0.3},
})
