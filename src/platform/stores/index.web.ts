import {simulatedPhone} from '../simulated/phone'

export type {FastStore, TextStore} from './types'

export const {kv, secure, openFast} = simulatedPhone.stores
