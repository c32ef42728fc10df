import {StyleSheet} from 'react-native'
import type {IconName} from '@/components/icons/Icon'
import {IconText} from '@/components/icons/IconText'
import {space} from '@/components/look'

/** A text behind an icon; the icons of several lines stand below each other. */
export const StatusLine = ({icon, color, text}: {icon: IconName; color: string; text: string}) => (
  <IconText inColumn kind="small" icon={icon} iconColor={color} style={styles.line}>
    {text}
  </IconText>
)

const styles = StyleSheet.create({
  line: {flex: 1, gap: space.m},
})
