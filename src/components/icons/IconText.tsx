import type {ComponentProps} from 'react'
import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native'
import {useTone} from '../ink'
import {space, type type} from '../look'
import {Text} from '../Text'
import type {IconName} from './Icon'
import {LineIcon} from './LineIcon'

type Props = Omit<ComponentProps<typeof Text>, 'style'> & {
  icon: IconName
  /** Instead of the colour of the words. */
  iconColor?: string
  /** One of several lines: icons of any width get the same room, so that the words align. */
  inColumn?: boolean
  /** Places the whole line. */
  style?: StyleProp<ViewStyle>
}

const SIZES: Partial<Record<keyof typeof type, number>> = {caption: 11, small: 12, heading: 16}

/** Words that may wrap, behind an icon that stays with their first line. */
export function IconText({icon, iconColor, inColumn, style, ...words}: Props) {
  const {kind = 'body', tone, color} = words
  const ink = useTone(tone, color)
  return (
    <View style={[styles.line, style]}>
      <LineIcon
        name={icon}
        kind={kind}
        size={SIZES[kind] ?? 14}
        color={iconColor ?? ink}
        inColumn={inColumn}
      />
      <Text {...words} style={styles.words} />
    </View>
  )
}

const styles = StyleSheet.create({
  line: {flexDirection: 'row', gap: space.s, maxWidth: '100%'},
  words: {flexShrink: 1},
})
