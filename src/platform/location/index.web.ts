import {simulatedPhone} from '../simulated/phone'

export type {Fix} from './types'

export const {current, lastKnown, watch, servicesOn, askServicesOn} = simulatedPhone.location
