import {simulatedPhone} from '../simulated/phone'

export {afterAnimations} from './afterAnimations'
export {build} from './build'
export type {AppState, BuildSettings, Device} from './types'

export const {state, onState, onBack, onFatalError, device, androidId} = simulatedPhone.app
