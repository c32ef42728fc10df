import type {ReactNode, Ref} from 'react'
import {StyleSheet, type TextInput} from 'react-native'
import {AidedRow} from '@/components/form/AidedRow'
import {type Field, typed} from '@/components/form/field'
import {Labelled} from '@/components/form/Labelled'
import {OdometerInput} from '@/components/form/OdometerInput'
import {useUnitT} from '@/stores/region'

type Props = {
  value: Field
  onChange(value: Field): void
  placeholder?: string
  aids?: ReactNode
  ref?: Ref<TextInput>
}

export function ReadingField({value, onChange, placeholder, aids, ref}: Props) {
  const t = useUnitT()
  return (
    <Labelled required leads name="odometer" label={t('odometer.value_label')}>
      <AidedRow narrowest={NARROWEST} aids={aids}>
        <OdometerInput
          ref={ref}
          selectTextOnFocus
          placeholder={placeholder}
          value={value.text}
          onChangeText={text => onChange(typed(value, text))}
          style={styles.digits}
        />
      </AidedRow>
    </Labelled>
  )
}

/** Enough for six large digits. */
const NARROWEST = 150

const styles = StyleSheet.create({
  digits: {
    paddingVertical: 11,
    fontSize: 24,
    fontWeight: '700',
    textAlign: 'center',
    letterSpacing: 1,
  },
})
