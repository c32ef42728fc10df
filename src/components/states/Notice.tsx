import {StyleSheet} from 'react-native'
import {useColors} from '@/stores/theme'
import {Ground} from '../cards/Ground'
import type {IconName} from '../icons/Icon'
import {LineIcon} from '../icons/LineIcon'
import {radius, space, tintOn} from '../look'
import {Text} from '../Text'

type Props = {icon: IconName; text: string; color: string}

/** A sentence worth reading before going on, tinted with what it means. */
export function Notice({icon, text, color}: Props) {
  const {surface} = useColors()
  return (
    <Ground color={tintOn(surface, color, 0.12)} style={styles.box}>
      <LineIcon name={icon} size={15} color={color} />
      <Text style={styles.text}>{text}</Text>
    </Ground>
  )
}

const styles = StyleSheet.create({
  // Without a frame, unlike everything that can be pressed.
  box: {flexDirection: 'row', gap: space.s, padding: space.m, borderRadius: radius.control},
  text: {flex: 1},
})
