import {simulatedPhone} from '../simulated/phone'
import type {Google} from './types'

export const google: Google = simulatedPhone.google
