import {StyleSheet, View} from 'react-native'
import {ChoiceChips} from '../choices/ChoiceChips'
import {space, TOUCH} from '../look'
import {Input} from './Input'
import {Labelled} from './Labelled'

type Props = {
  name: string
  label: string
  required?: boolean
  placeholder: string
  value: string
  onChange(text: string): void
  /** Offered as chips above the field. */
  suggestions: readonly {id: string; label: string}[]
  /** Keeps room for suggestions that are still to come. */
  isLoading: boolean
  /** Takes a suggestion by its id, where it stands for more than its text. */
  onTake?(id: string): void
}

/** A text that is typed, or taken from the suggestions above it. */
export function SuggestedField(props: Props) {
  const {placeholder, value, onChange, suggestions, isLoading, onTake, ...label} = props
  return (
    <Labelled {...label}>
      <View style={styles.field}>
        {isLoading && <View style={styles.place} />}
        {suggestions.length > 0 && (
          <ChoiceChips choices={suggestions} selectedId={value} onSelect={onTake ?? onChange} />
        )}
        <Input placeholder={placeholder} value={value} onChangeText={onChange} />
      </View>
    </Labelled>
  )
}

const styles = StyleSheet.create({field: {gap: space.s}, place: {height: TOUCH}})
