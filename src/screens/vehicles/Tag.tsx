import {StyleSheet, Text, View} from 'react-native'
import {Icon, type IconName} from '@/components/Icon'
import {radius, tint} from '@/components/look'

type Props = {label: string; color: string; icon?: IconName}

/** A fact in a few words, in one colour on a shade of it. */
export const Tag = ({label, color, icon}: Props) => (
  <View style={[styles.tag, {backgroundColor: tint(color, 0x22 / 0xff)}]}>
    {icon && <Icon name={icon} size={11} color={color} />}
    <Text style={[styles.label, {color}]}>{label}</Text>
  </View>
)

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
