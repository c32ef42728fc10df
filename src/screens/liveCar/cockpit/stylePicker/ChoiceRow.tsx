import {StyleSheet, View} from 'react-native'
import {Icon, type IconName} from '@/components/icons/Icon'
import {useTone} from '@/components/ink'
import {NameAndNote} from '@/components/labels/NameAndNote'
import {radius, space, tint} from '@/components/look'
import {Touch} from '@/components/Touch'
import {useColors} from '@/stores/theme'

type Props = {
  icon: IconName
  /** The icon's colour; without one, that of quiet words. */
  color?: string
  title: string
  subtitle?: string
  look: 'plain' | 'selected' | 'dashed'
  dimmed?: boolean
  /** An icon at the end of the row: what a tap leads to, or why the choice can't be had. */
  mark?: IconName
  onPress(): void
}

export function ChoiceRow({icon, color, title, subtitle, look, dimmed, mark, onPress}: Props) {
  const {border} = useColors()
  const quiet = useTone('quiet')
  const ink = useTone('quiet', color)
  const isSelected = look === 'selected'
  const own = color ?? quiet
  return (
    <Touch
      label={subtitle ? `${title}, ${subtitle}` : title}
      aria-selected={isSelected}
      onPress={onPress}
      style={[
        styles.row,
        {borderColor: border},
        isSelected && {borderColor: ink, backgroundColor: tint(own, 0.13)},
        look === 'dashed' && styles.dashed,
        dimmed && styles.dimmed,
      ]}
    >
      <View style={[styles.badge, {backgroundColor: tint(own, 0.13)}]}>
        <Icon name={icon} size={18} color={ink} />
      </View>
      <NameAndNote name={title} note={subtitle} />
      {mark && <Icon name={mark} size={isSelected ? 18 : 13} color={isSelected ? ink : quiet} />}
    </Touch>
  )
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.m,
    padding: space.s,
    paddingRight: space.m,
    borderWidth: 1.5,
    borderRadius: radius.m,
  },
  dashed: {borderStyle: 'dashed'},
  dimmed: {opacity: 0.5},
  badge: {
    width: 44,
    height: 44,
    borderRadius: radius.m,
    alignItems: 'center',
    justifyContent: 'center',
  },
})
