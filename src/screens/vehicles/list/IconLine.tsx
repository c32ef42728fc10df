import {StyleSheet, Text, View} from 'react-native'
import {Icon, type IconName} from '@/components/Icon'
import {space, type} from '@/components/look'
import {useColors} from '@/stores/theme'

const ICON_WIDTH = 18

/** How far the text of a line stands in; what belongs below it lines up with that. */
export const iconLineIndent = ICON_WIDTH + space.m

/** One line of text behind an icon; the icons of several lines stand below each other. */
export function IconLine({icon, color, text}: {icon: IconName; color: string; text: string}) {
  const colors = useColors()
  return (
    <View style={styles.line}>
      <View style={styles.icon}>
        <Icon name={icon} size={14} color={color} />
      </View>
      <Text numberOfLines={1} style={[styles.text, {color: colors.text}]}>
        {text}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  line: {flex: 1, flexDirection: 'row', alignItems: 'center', gap: space.m},
  icon: {width: ICON_WIDTH, alignItems: 'center'},
  text: {...type.small, flex: 1},
})
