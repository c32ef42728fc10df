import {simulatedPhone} from '../simulated/phone'
import type {Display} from './types'

const {operations} = simulatedPhone

export const display: Display = {
  hideNavigationBar: () => operations.run('display.hideNavigationBar', [], () => {}),
}
