import {Pressable, type PressableProps, StyleSheet, View, type ViewProps} from 'react-native'
import {useColors} from '@/stores/theme'
import {radius, space} from './look'

/** With `onPress` the whole card is one button. */
export function Card({style, onPress, ...props}: ViewProps & Pick<PressableProps, 'onPress'>) {
  const {surface, border} = useColors()
  const look = [styles.card, {backgroundColor: surface, borderColor: border}]
  if (!onPress) return <View style={[look, style]} {...props} />
  return (
    <Pressable
      role="button"
      onPress={onPress}
      style={({pressed}) => [look, pressed && styles.pressed, style]}
      {...props}
    />
  )
}

const styles = StyleSheet.create({
  card: {padding: space.l, borderWidth: 1, borderRadius: radius.m},
  pressed: {opacity: 0.8},
})
