import dayjs from 'dayjs'
import {pickDate} from '@/platform/pickDate'
import {displayDate, partsOfDay} from '@/region/day'
import {useOneAtATime} from '../buttons/useOneAtATime'
import {showFailure} from '../dialogs/dialogs'
import {Labelled} from './Labelled'
import {TapField} from './TapField'

type Props = {
  label?: string
  /** The server's name for the field. */
  name?: string
  /** "YYYY-MM-DD"; a time after it doesn't count. */
  value: string | null | undefined
  onChange(day: string): void
}

export function DatePickerField({label, name, value, onChange}: Props) {
  const pick = useOneAtATime(async () => {
    try {
      const day = await pickDate(dayToOpen(value))
      if (day) onChange(day)
    } catch {
      showFailure()
    }
  })

  const box = <TapField text={displayDate(value)} icon="calendar-alt" onPress={pick} />
  return label ? (
    <Labelled label={label} name={name}>
      {box}
    </Labelled>
  ) : (
    box
  )
}

/** A day past the end of its month runs on into the next one, and what isn't a day is today. */
function dayToOpen(value: string | null | undefined): string {
  const numbers = partsOfDay(value).map(part => Number.parseInt(part, 10))
  const [year = 0, month = 0, day = 0] = numbers
  const isDay = numbers.length === 3 && !numbers.some(Number.isNaN)
  return dayjs(isDay ? new Date(year, month - 1, day) : undefined).format('YYYY-MM-DD')
}
