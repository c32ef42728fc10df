import {simulatedPhone} from '../simulated/phone'
import type {Network} from './types'

export {isOnline} from './online'
export type {Net} from './types'

export const network: Network = simulatedPhone.network
