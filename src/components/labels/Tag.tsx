import {StyleSheet} from 'react-native'
import {Ground} from '../cards/Ground'
import type {IconName} from '../icons/Icon'
import {LineIcon} from '../icons/LineIcon'
import {useGround} from '../ink'
import {radius, tintOn} from '../look'
import {Text} from '../Text'

type Props = {label: string; color: string; icon?: IconName}

/** A fact in a few words, in one colour on a shade of it. */
export function Tag({label, color, icon}: Props) {
  const ground = useGround()
  return (
    <Ground color={tintOn(ground, color, 0.13)} style={styles.tag}>
      {icon && <LineIcon name={icon} kind="caption" size={11} color={color} />}
      <Text bold kind="caption" color={color} style={styles.label}>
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
  label: {flexShrink: 1},
})
