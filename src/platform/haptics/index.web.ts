import {simulatedPhone} from '../simulated/phone'
import type {Haptics} from './types'

const {operations} = simulatedPhone

export const haptics: Haptics = {
  light: () => operations.run('haptics.light', [], () => {}),
  success: () => operations.run('haptics.success', [], () => {}),
  error: () => operations.run('haptics.error', [], () => {}),
}
