import {simulatedPhone} from '../simulated/phone'
import type {Pip} from './types'

export const pip: Pip = simulatedPhone.pip
