import {simulatedPhone} from '../simulated/phone'

export const {isRunning} = simulatedPhone.backgroundTasks
