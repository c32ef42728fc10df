import {simulatedPhone} from '../simulated/phone'

export {isOnline} from './online'
export type {Net} from './types'

export const {state, onChange, httpAdapter} = simulatedPhone.network
