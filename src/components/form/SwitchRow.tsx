import {StyleSheet, View} from 'react-native'
import Animated, {useAnimatedStyle, useDerivedValue, withTiming} from 'react-native-reanimated'
import {useColors} from '@/stores/theme'
import {space} from '../look'
import {Text} from '../Text'
import {Touch} from '../Touch'

type Props = {
  label: string
  hint?: string
  value: boolean
  onChange(value: boolean): void
}

/** The whole row switches. */
export const SwitchRow = ({label, hint, value, onChange}: Props) => (
  <Touch
    role="switch"
    aria-checked={value}
    label={label}
    onPress={() => onChange(!value)}
    style={styles.row}
  >
    <View style={styles.words}>
      <Text>{label}</Text>
      {!!hint && (
        <Text kind="small" tone="quiet">
          {hint}
        </Text>
      )}
    </View>
    <Knob on={value} />
  </Touch>
)

/** Drawn by us, since each platform's own switch looks different and takes the touches. */
export function Knob({on}: {on: boolean}) {
  const {primary, border} = useColors()
  const place = useDerivedValue(() => withTiming(on ? TRAVEL : 0, {duration: 150}))
  const sliding = useAnimatedStyle(() => ({transform: [{translateX: place.value}]}))
  return (
    <View style={[styles.track, {backgroundColor: on ? primary : border}]}>
      <Animated.View style={[styles.knob, sliding]} />
    </View>
  )
}

const TRAVEL = 20

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', gap: space.m},
  words: {flex: 1},
  track: {width: 48, height: 28, borderRadius: 14, padding: 3},
  knob: {width: 22, height: 22, borderRadius: 11, backgroundColor: '#ffffff'},
})
