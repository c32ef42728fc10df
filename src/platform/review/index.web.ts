import {simulatedPhone} from '../simulated/phone'
import type {Review} from './types'

const {operations} = simulatedPhone

export const review: Review = {
  available: () => operations.run('review.available', [], () => true),
  request: () => operations.run('review.request', [], () => {}),
}
