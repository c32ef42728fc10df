import {simulatedPhone} from '../simulated/phone'
import type {Location} from './types'

export type {Fix} from './types'

export const location: Location = simulatedPhone.location
