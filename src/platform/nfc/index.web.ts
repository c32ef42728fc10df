import {simulatedPhone} from '../simulated/phone'
import type {Nfc} from './types'

export const nfc: Nfc = simulatedPhone.nfc
