import {Pressable, StyleSheet, Text, View} from 'react-native'
import {useColors} from '@/stores/theme'
import {radius, TOUCH, type} from './look'

type Props<Id extends string> = {
  choices: readonly {id: Id; label: string}[]
  selectedId: Id
  /** Hears only of another choice. */
  onSelect(id: Id): void
}

/** Switches between the few views that a screen has. */
export function Segments<Id extends string>({choices, selectedId, onSelect}: Props<Id>) {
  const {surface, border, primary, primaryText, text} = useColors()
  return (
    <View role="tablist" style={[styles.box, {backgroundColor: surface, borderColor: border}]}>
      {choices.map(({id, label}) => {
        const isSelected = id === selectedId
        return (
          <Pressable
            key={id}
            role="tab"
            aria-selected={isSelected}
            onPress={() => !isSelected && onSelect(id)}
            style={({pressed}) => [styles.target, pressed && styles.pressed]}
          >
            <View style={[styles.segment, isSelected && {backgroundColor: primary}]}>
              <Text style={[styles.label, {color: isSelected ? primaryText : text}]}>{label}</Text>
            </View>
          </Pressable>
        )
      })}
    </View>
  )
}

const styles = StyleSheet.create({
  box: {flexDirection: 'row', borderWidth: 1, borderRadius: radius.control},
  // The frame around a segment belongs to it.
  target: {flex: 1, minHeight: TOUCH, padding: 3},
  segment: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 6,
    borderRadius: radius.control - 3,
  },
  pressed: {opacity: 0.7},
  label: {...type.small, fontWeight: '600', textAlign: 'center'},
})
