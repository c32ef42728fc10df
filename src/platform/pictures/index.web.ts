import {simulatedPhone} from '../simulated/phone'

export {CameraPreview} from './CameraPreview'
export type {Camera, Picture} from './types'

export const {take, pick, reencode, readText} = simulatedPhone.pictures
