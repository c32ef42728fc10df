import {type PressableProps, StyleSheet, View, type ViewProps} from 'react-native'
import {useColors} from '@/stores/theme'
import {GroundColor} from '../ink'
import {radius, space} from '../look'
import {Touch} from '../Touch'

/** With `onPress` the whole card is one button. */
export function Card({style, onPress, ...props}: ViewProps & Pick<PressableProps, 'onPress'>) {
  const {surface, border} = useColors()
  const look = [styles.card, {backgroundColor: surface, borderColor: border}, style]
  return (
    <GroundColor value={surface}>
      {onPress ? (
        <Touch onPress={onPress} style={[styles.pressable, look]} {...props} />
      ) : (
        <View style={look} {...props} />
      )}
    </GroundColor>
  )
}

const styles = StyleSheet.create({
  card: {padding: space.l, borderWidth: 1, borderRadius: radius.m},
  pressable: {justifyContent: 'flex-start'},
})
