import {simulatedPhone} from '../simulated/phone'
import type {BtPairing} from './types'

export type * from './types'

export const btPairing: BtPairing = simulatedPhone.btPairing
