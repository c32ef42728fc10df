import type {LiveNumber} from '@/screens/liveCar/car/liveNumbers'
import {useCountingNumber} from './useCountingNumber'

type Props = {value: LiveNumber; decimals?: number; step?: number}

/** A figure that counts to each new value, as bare text: the `Text` around it isn't drawn at each step. */
export const Count = ({value, decimals = 0, step}: Props) =>
  useCountingNumber(value, decimals, step)?.toFixed(decimals) ?? '-'
