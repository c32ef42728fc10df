import type {UseQueryResult} from '@tanstack/react-query'
import {StyleSheet, View} from 'react-native'
import {ChoiceChips} from '@/components/ChoiceChips'
import {Input} from '@/components/form/Input'
import {Labelled} from '@/components/form/Labelled'
import {space, TOUCH} from '@/components/look'

type Props = {
  name: string
  label: string
  required?: boolean
  placeholder: string
  value: string
  onChange(text: string): void
  /** Those that are likely; without an answer there are none. */
  names: Pick<UseQueryResult<string[]>, 'data' | 'isLoading'>
}

/** A text that is typed, or taken from the names above it. */
export function NamedField({name, label, required, placeholder, value, onChange, names}: Props) {
  const {data = [], isLoading} = names
  return (
    <Labelled name={name} label={label} required={required}>
      <View style={styles.field}>
        {isLoading && <View style={styles.place} />}
        {data.length > 0 && (
          <ChoiceChips
            choices={data.map(text => ({id: text, label: text}))}
            selectedId={value}
            onSelect={onChange}
          />
        )}
        <Input placeholder={placeholder} value={value} onChangeText={onChange} />
      </View>
    </Labelled>
  )
}

const styles = StyleSheet.create({field: {gap: space.xs}, place: {height: TOUCH}})
