import {View, type ViewProps} from 'react-native'
import {formatNumber} from '@/region'
import {type LiveNumber, useLiveNumber} from '@/screens/liveCar/car/liveNumbers'

type Props = ViewProps & {name?: string; value: LiveNumber; decimals?: number; unit?: string}

/** What is drawn of one reading. A screen reader says it in one go, the name first, wherever that stands. */
export function Reading({name, value, decimals = 0, unit = '', ...props}: Props) {
  const figure = useLiveNumber(value, now =>
    now === null ? '-' : formatNumber(now, decimals, undefined, false),
  )
  const words = [name, `${figure} ${unit}`.trim()].filter(Boolean).join(', ')
  return <View accessible aria-label={words} {...props} />
}
