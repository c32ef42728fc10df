import {simulatedPhone} from '../simulated/phone'

export const {completePending, configure, signIn} = simulatedPhone.google
