import {simulatedPhone} from '../simulated/phone'

export type {Runtime} from './types'

export const {holdTimers, duck} = simulatedPhone.runtime
