import {StyleSheet} from 'react-native'
import {Ground} from '../cards/Ground'
import type {IconName} from '../icons/Icon'
import {LineIcon} from '../icons/LineIcon'
import {useGround} from '../ink'
import {radius, tintOn} from '../look'
import {Text} from '../Text'

type Props = {
  label: string
  color: string
  icon?: IconName
  /** Where a line has little room. */
  small?: boolean
}

/** A fact in a few words, in one colour on a shade of it. */
export function Tag({label, color, icon, small}: Props) {
  const ground = useGround()
  const kind = small ? 'tiny' : 'caption'
  return (
    <Ground color={tintOn(ground, color, 0.13)} style={[styles.tag, small && styles.small]}>
      {icon && <LineIcon name={icon} kind={kind} size={11} color={color} />}
      <Text bold kind={kind} color={color} style={styles.label}>
        {label}
      </Text>
    </Ground>
  )
}

const styles = StyleSheet.create({
  tag: {
    maxWidth: '100%',
    flexDirection: 'row',
    gap: 5,
    paddingHorizontal: 8,
    paddingVertical: 3,
    borderRadius: radius.s,
  },
  small: {paddingHorizontal: 5},
  label: {flexShrink: 1},
})
