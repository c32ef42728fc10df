import type {ReactNode} from 'react'
import {AidedRow, useHighlight} from '@/components/form/AidedRow'
import {Labelled} from '@/components/form/Labelled'
import {OdometerInput} from '@/components/form/OdometerInput'
import {useUnitT} from '@/stores/region'

type Props = {
  value: string
  onChange(digits: string): void
  highlighted?: boolean
  aids?: ReactNode
  /** Notes about the reading, below the field. */
  children?: ReactNode
}

export function OdometerField({value, onChange, highlighted, aids, children}: Props) {
  const t = useUnitT()
  const highlight = useHighlight(highlighted)
  return (
    <Labelled name="odometer" label={t('refuels.odo_label')}>
      <AidedRow aids={aids}>
        <OdometerInput
          placeholder={t('refuels.odo_placeholder')}
          value={value}
          onChangeText={onChange}
          style={highlight}
        />
      </AidedRow>
      {children}
    </Labelled>
  )
}
