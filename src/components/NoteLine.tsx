import {StyleSheet, Text, View} from 'react-native'
import {Icon, type IconName} from './Icon'
import {useInk} from './ink'
import {space, type} from './look'

type Props = {icon: IconName; text: string; warning?: boolean}

/** A line that says something about the field above it. */
export function NoteLine({icon, text, warning}: Props) {
  const ink = useInk()
  const color = warning ? ink.warning : ink.textSecondary
  return (
    <View style={styles.line} role={warning ? 'alert' : undefined}>
      <View style={styles.mark}>
        <Icon name={icon} size={11} color={color} />
      </View>
      <Text style={[styles.text, {color}]}>{text}</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  line: {flexDirection: 'row', gap: 6, marginTop: space.xs},
  mark: {height: type.small.lineHeight, justifyContent: 'center'},
  text: {...type.small, flex: 1},
})
