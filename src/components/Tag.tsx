import {StyleSheet, Text, View} from 'react-native'
import {useColors} from '@/stores/theme'
import {Icon, type IconName} from './Icon'
import {readableOn} from './ink'
import {radius, tint, tintOn} from './look'

type Props = {
  label: string
  color: string
  icon?: IconName
  /** What it lies on; a card's surface when absent. */
  ground?: string
}

const SHADE = 0x22 / 0xff

/** A fact in a few words, in one colour on a shade of it. */
export function Tag({label, color, icon, ground}: Props) {
  const {surface} = useColors()
  const ink = readableOn(tintOn(ground ?? surface, color, SHADE), color)
  return (
    <View style={[styles.tag, {backgroundColor: tint(color, SHADE)}]}>
      {icon && <Icon name={icon} size={11} color={ink} />}
      <Text style={[styles.label, {color: ink}]}>{label}</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  tag: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: 8,
    paddingVertical: 3,
    borderRadius: radius.s,
  },
  label: {flexShrink: 1, fontSize: 11, lineHeight: 16, fontWeight: '700'},
})
