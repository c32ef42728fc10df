import {StyleSheet, View} from 'react-native'
import type {IconName} from '../icons/Icon'
import {LineIcon} from '../icons/LineIcon'
import {useTone} from '../ink'
import {space} from '../look'
import {Text} from '../Text'
import {Touch} from '../Touch'

type Props = {
  label: string
  onPress(): void
  icon?: IconName
  /** Leads to something more, at the start of its line. Without it: a quiet way out, below real buttons. */
  onward?: boolean
}

export function LinkButton({label, onPress, icon, onward}: Props) {
  const tone = onward ? 'primary' : 'quiet'
  const color = useTone(tone)
  const kind = onward ? 'small' : 'body'
  return (
    <Touch onPress={onPress} style={[styles.target, onward && styles.onward]}>
      <View style={styles.words}>
        {icon && <LineIcon name={icon} kind={kind} size={13} color={color} />}
        <Text kind={kind} bold={onward} tone={tone} centred={!onward} style={styles.label}>
          {label}
        </Text>
      </View>
    </Touch>
  )
}

const styles = StyleSheet.create({
  target: {alignItems: 'center'},
  onward: {alignSelf: 'flex-start', alignItems: 'flex-start'},
  words: {flexDirection: 'row', gap: space.s},
  label: {flexShrink: 1},
})
