import {StyleSheet, View} from 'react-native'
import type {IconName} from '@/components/Icon'
import {LineIcon} from '@/components/LineIcon'
import {space} from '@/components/look'
import {Text} from '@/components/Text'

/** A text behind an icon; the icons of several lines stand below each other. */
export const IconLine = ({icon, color, text}: {icon: IconName; color: string; text: string}) => (
  <View style={styles.line}>
    <LineIcon inColumn name={icon} kind="small" size={14} color={color} />
    <Text kind="small" style={styles.text}>
      {text}
    </Text>
  </View>
)

const styles = StyleSheet.create({
  line: {flex: 1, flexDirection: 'row', gap: space.m},
  text: {flex: 1},
})
