import type {Ref} from 'react'
import {StyleSheet, type TextInput} from 'react-native'
import {type Field, typed} from '@/components/form/field'
import {Labelled} from '@/components/form/Labelled'
import {OdometerInput} from '@/components/form/OdometerInput'
import {useUnitT} from '@/stores/region'

type Props = {
  value: Field
  onChange(value: Field): void
  placeholder?: string
  ref?: Ref<TextInput>
}

export function ReadingField({value, onChange, placeholder, ref}: Props) {
  const t = useUnitT()
  return (
    <Labelled required leads name="odometer" label={t('odometer.value_label')}>
      <OdometerInput
        ref={ref}
        selectTextOnFocus
        placeholder={placeholder}
        value={value.text}
        onChangeText={text => onChange(typed(value, text))}
        style={styles.digits}
      />
    </Labelled>
  )
}

const styles = StyleSheet.create({
  digits: {fontSize: 28, fontWeight: '700', textAlign: 'center', letterSpacing: 1},
})
