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
  /** What is likely to be meant. */
  suggestions: readonly {id: string; label: string}[]
  /** They keep their place until they have come. */
  isLoading: boolean
  /** For a suggestion that says more than its text. */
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

const styles = StyleSheet.create({field: {gap: space.xs}, place: {height: TOUCH}})
