import dayjs from 'dayjs'
import {useRef} from 'react'
import {type StyleProp, View, type ViewStyle} from 'react-native'
import {pickDate} from '@/platform/pickDate'
import {showFailure} from '../dialogs'
import {Labelled} from './Labelled'
import {TapField} from './TapField'

type Props = {
  label?: string
  /** "YYYY-MM-DD"; a time after it doesn't count. */
  value: string | null | undefined
  onChange(day: string): void
  style?: StyleProp<ViewStyle>
  controlStyle?: StyleProp<ViewStyle>
}

export function DatePickerField({label, value, onChange, style, controlStyle}: Props) {
  const open = useRef(false)

  async function pick() {
    if (open.current) return
    open.current = true
    try {
      const day = await pickDate(dayToOpen(value))
      if (day) onChange(day)
    } catch {
      showFailure()
    } finally {
      open.current = false
    }
  }

  const box = (
    <TapField text={displayDate(value)} icon="calendar-alt" onPress={pick} style={controlStyle} />
  )
  return label ? (
    <Labelled label={label} style={style}>
      {box}
    </Labelled>
  ) : (
    <View style={style}>{box}</View>
  )
}

const partsOf = (value: string | null | undefined): string[] =>
  (value ?? '').replace(/T.*/s, '').split('-')

/** "2024-05-07T23:30:00Z" reads 07/05/2024 everywhere; what isn't a day is shown as it is. */
export function displayDate(value: string | null | undefined): string | null | undefined {
  const parts = partsOf(value)
  return parts.length === 3 ? parts.reverse().join('/') : value
}

/** A day past the end of its month runs on into the next one, and what isn't a day is today. */
function dayToOpen(value: string | null | undefined): string {
  const numbers = partsOf(value).map(part => Number.parseInt(part, 10))
  const [year = 0, month = 0, day = 0] = numbers
  const isDay = numbers.length === 3 && !numbers.some(Number.isNaN)
  return dayjs(isDay ? new Date(year, month - 1, day) : undefined).format('YYYY-MM-DD')
}
