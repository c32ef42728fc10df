import {StyleSheet, View} from 'react-native'
import type {IconName} from './Icon'
import {useTone} from './ink'
import {LineIcon} from './LineIcon'
import {space} from './look'
import {Text} from './Text'

type Props = {icon: IconName; text: string; warning?: boolean}

/** A line that says something about the field above it. */
export function NoteLine({icon, text, warning}: Props) {
  const tone = warning ? 'warning' : 'quiet'
  const color = useTone(tone)
  return (
    <View style={styles.line} role={warning ? 'alert' : undefined}>
      <LineIcon name={icon} kind="small" size={11} color={color} />
      <Text kind="small" tone={tone} style={styles.text}>
        {text}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  line: {flexDirection: 'row', gap: 6, marginTop: space.xs},
  text: {flex: 1},
})
