import type {LiveNumber} from '@/screens/liveCar/car/liveNumbers'
import {useCountingNumber} from './useCountingNumber'

type Props = {value: LiveNumber; decimals?: number; step?: number}

/** Only the letters of a figure, so that the text around them isn't drawn again with each. */
export const Count = ({value, decimals = 0, step}: Props) =>
  useCountingNumber(value, decimals, step)?.toFixed(decimals) ?? '-'
