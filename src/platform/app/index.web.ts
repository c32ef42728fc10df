import {simulatedPhone} from '../simulated/phone'
import type {App} from './types'

export {afterAnimations} from './afterAnimations'
export {build} from './build'
export type {AppState, BuildSettings, Device} from './types'

export const app: App = simulatedPhone.app
