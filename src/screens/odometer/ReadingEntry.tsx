import {distance, type Field, prefilled, typed} from '@/components/form/field'
import {useFirstField} from '@/components/form/useFirstField'
import {useRegion} from '@/stores/region'
import {ObdOdoSuggestion} from './ObdOdoSuggestion'
import {ReadingAids} from './ReadingAids'
import {ReadingField} from './ReadingField'

type Props = {
  vehicleId: number | undefined
  currentOdoKm: number | null
  value: Field
  onChange(value: Field): void
}

/** The reading: typed, photographed, spoken, or as the car gave it. */
export function ReadingEntry({vehicleId, currentOdoKm, value, onChange}: Props) {
  const region = useRegion()
  const firstField = useFirstField()
  return (
    <>
      <ReadingField
        ref={firstField}
        value={value}
        onChange={onChange}
        aids={
          <ReadingAids
            currentOdoKm={currentOdoKm}
            onRead={digits => onChange(typed(value, digits))}
          />
        }
      />
      <ObdOdoSuggestion
        vehicleId={vehicleId}
        currentOdoKm={currentOdoKm}
        inputValue={value.text}
        onFill={(_, km) => onChange(prefilled(km, distance, region))}
      />
    </>
  )
}
