import {StyleSheet, Text, View} from 'react-native'
import {useColors} from '@/stores/theme'
import {Icon, type IconName} from './Icon'
import {radius, space, tint, tintOn, type} from './look'

type Props = {icon: IconName; text: string; color: string}

/** A sentence worth reading before going on, tinted with what it means. */
export function Notice({icon, text, color}: Props) {
  const colors = useColors()
  return (
    <View
      style={[
        styles.box,
        {backgroundColor: tintOn(colors.surface, color, 0.12), borderColor: tint(color, 0.4)},
      ]}
    >
      <View style={styles.mark}>
        <Icon name={icon} size={14} color={color} />
      </View>
      <Text style={[styles.text, {color: colors.text}]}>{text}</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    gap: space.s,
    padding: space.m,
    borderWidth: 1,
    borderRadius: radius.control,
  },
  mark: {width: 18, height: type.small.lineHeight, alignItems: 'center', justifyContent: 'center'},
  text: {...type.small, flex: 1},
})
