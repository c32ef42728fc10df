import {StyleSheet, View} from 'react-native'
import {Icon, type IconName} from './Icon'
import {useTone} from './ink'
import {space, type} from './look'
import {Text} from './Text'

type Props = {icon: IconName; text: string; warning?: boolean}

/** A line that says something about the field above it. */
export function NoteLine({icon, text, warning}: Props) {
  const tone = warning ? 'warning' : 'quiet'
  const color = useTone(tone)
  return (
    <View style={styles.line} role={warning ? 'alert' : undefined}>
      <View style={styles.mark}>
        <Icon name={icon} size={11} color={color} />
      </View>
      <Text kind="small" tone={tone} style={styles.text}>
        {text}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  line: {flexDirection: 'row', gap: 6, marginTop: space.xs},
  mark: {height: type.small.lineHeight, justifyContent: 'center'},
  text: {flex: 1},
})
