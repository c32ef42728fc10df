import {Pressable, StyleSheet, Text, View} from 'react-native'
import Animated, {useAnimatedStyle, useDerivedValue, withTiming} from 'react-native-reanimated'
import {useColors} from '@/stores/theme'
import {space, TOUCH, type} from '../look'

type Props = {
  label: string
  hint?: string
  value: boolean
  onChange(value: boolean): void
}

/** The whole row switches. */
export function SwitchRow({label, hint, value, onChange}: Props) {
  const colors = useColors()
  return (
    <Pressable
      role="switch"
      aria-checked={value}
      aria-label={label}
      onPress={() => onChange(!value)}
      style={styles.row}
    >
      <View style={styles.words}>
        <Text style={[type.body, {color: colors.text}]}>{label}</Text>
        {!!hint && <Text style={[type.small, {color: colors.textSecondary}]}>{hint}</Text>}
      </View>
      <Knob on={value} />
    </Pressable>
  )
}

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
  row: {minHeight: TOUCH, flexDirection: 'row', alignItems: 'center', gap: space.m},
  words: {flex: 1},
  track: {width: 48, height: 28, borderRadius: 14, padding: 3},
  knob: {width: 22, height: 22, borderRadius: 11, backgroundColor: '#ffffff'},
})
