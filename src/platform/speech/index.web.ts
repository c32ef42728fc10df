import {simulatedPhone} from '../simulated/phone'

export type {Heard} from './types'

export const {available, services, listen, stopListening, onHeard, playClip} = simulatedPhone.speech
