import {simulatedPhone} from '../simulated/phone'
import type {BackgroundTasks} from './types'

export const backgroundTasks: BackgroundTasks = simulatedPhone.backgroundTasks
