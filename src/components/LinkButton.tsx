import {StyleSheet} from 'react-native'
import {Icon, type IconName} from './Icon'
import {useTone} from './ink'
import {space} from './look'
import {Text} from './Text'
import {Touch} from './Touch'

type Props = {
  label: string
  onPress(): void
  icon?: IconName
  /** For a way on, at the start of its line; the quiet way out stands below a step's real buttons. */
  onward?: boolean
}

export function LinkButton({label, onPress, icon, onward}: Props) {
  const tone = onward ? 'primary' : 'quiet'
  const color = useTone(tone)
  return (
    <Touch onPress={onPress} style={[styles.target, onward && styles.onward]}>
      {icon && <Icon name={icon} size={13} color={color} />}
      <Text
        kind={onward ? 'small' : 'body'}
        bold={onward}
        tone={tone}
        style={[styles.label, !onward && styles.centred]}
      >
        {label}
      </Text>
    </Touch>
  )
}

const styles = StyleSheet.create({
  target: {flexDirection: 'row', alignItems: 'center', gap: space.s},
  onward: {alignSelf: 'flex-start', justifyContent: 'flex-start'},
  label: {flexShrink: 1},
  centred: {textAlign: 'center'},
})
