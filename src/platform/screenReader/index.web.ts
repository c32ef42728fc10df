import {simulatedPhone} from '../simulated/phone'
import type {ScreenReader} from './types'

export const screenReader: ScreenReader = simulatedPhone.screenReader
