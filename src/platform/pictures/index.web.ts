import {simulatedPhone} from '../simulated/phone'
import type {Pictures} from './types'

export {CameraPreview} from './CameraPreview'
export type {Camera} from './types'

export const pictures: Pictures = simulatedPhone.pictures
