import {simulatedPhone} from '../simulated/phone'
import type {Runtime} from './types'

export const runtime: Runtime = simulatedPhone.runtime
