import {type LayoutChangeEvent, StyleSheet} from 'react-native'
import {Ground} from '@/components/cards/Ground'
import {toggled} from '@/components/choices/Chip'
import type {IconName} from '@/components/icons/Icon'
import {LineIcon} from '@/components/icons/LineIcon'
import {useTone} from '@/components/ink'
import {space, tintOn} from '@/components/look'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {useColors} from '@/stores/theme'

type Props = {
  icon: IconName
  label: string
  color: string
  isOn: boolean
  onPress(): void
  onLongPress?(): void
  onLayout(event: LayoutChangeEvent): void
}

/** How many there are of a kind; pressed, only those are shown. */
export function FilterChip({icon, label, color, isOn, ...touch}: Props) {
  return (
    <Touch {...toggled(isOn)} {...touch}>
      <Count icon={isOn ? 'check' : icon} label={label} color={color} isOn={isOn} />
    </Touch>
  )
}

type CountProps = Pick<Props, 'icon' | 'label' | 'color'> & {isOn?: boolean}

export function Count({icon, label, color, isOn}: CountProps) {
  const {surface} = useColors()
  const ground = tintOn(surface, color, 0.12)
  return (
    <Ground color={ground} style={[styles.pill, {borderColor: isOn ? color : ground}]}>
      <Words icon={icon} label={label} color={color} />
    </Ground>
  )
}

function Words({icon, label, color}: CountProps) {
  const ink = useTone('plain', color)
  return (
    <>
      <LineIcon name={icon} kind="small" size={13} color={ink} />
      <Text bold kind="small" color={color}>
        {label}
      </Text>
    </>
  )
}

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignSelf: 'center',
    gap: 6,
    paddingHorizontal: space.m,
    paddingVertical: 6,
    borderWidth: 1.5,
    borderRadius: 18,
  },
})
