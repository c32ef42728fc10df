import {StyleSheet, View} from 'react-native'
import {Icon, type IconName} from '@/components/Icon'
import {space, type} from '@/components/look'
import {Text} from '@/components/Text'
import {useLetterSize} from '@/platform/letters'

const ICON_WIDTH = 18

/** How far the text of a line stands in; what belongs below it lines up with that. */
export const iconLineIndent = ICON_WIDTH + space.m

/** A text behind an icon; the icons of several lines stand below each other. */
export function IconLine({icon, color, text}: {icon: IconName; color: string; text: string}) {
  const height = type.small.lineHeight * useLetterSize()
  return (
    <View style={styles.line}>
      <View style={[styles.icon, {height}]}>
        <Icon name={icon} size={14} color={color} />
      </View>
      <Text kind="small" style={styles.text}>
        {text}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  line: {flex: 1, flexDirection: 'row', gap: space.m},
  icon: {width: ICON_WIDTH, alignItems: 'center', justifyContent: 'center'},
  text: {flex: 1},
})
