import {Pressable, StyleSheet, Text} from 'react-native'
import {useColors} from '@/stores/theme'
import {TOUCH, type} from '../look'

/** The quiet way out, below a step's real buttons. */
export function LinkButton({label, onPress}: {label: string; onPress(): void}) {
  const {textSecondary} = useColors()
  return (
    <Pressable
      role="button"
      onPress={onPress}
      style={({pressed}) => [styles.target, pressed && styles.pressed]}
    >
      <Text style={[styles.label, {color: textSecondary}]}>{label}</Text>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  target: {minHeight: TOUCH, alignItems: 'center', justifyContent: 'center'},
  pressed: {opacity: 0.7},
  label: {...type.body, textAlign: 'center'},
})
