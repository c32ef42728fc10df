import {simulatedPhone} from '../simulated/phone'
import type {Speech} from './types'

export type {Heard, Utterance} from './types'

export const speech: Speech = simulatedPhone.speech
