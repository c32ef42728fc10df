import {simulatedPhone} from '../simulated/phone'
import type {App} from './types'

export {afterAnimations} from './afterAnimations'
export {build} from './build'
export type {BuildSettings, Device} from './types'

export const app: App = simulatedPhone.app
