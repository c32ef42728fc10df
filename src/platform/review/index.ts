import * as StoreReview from 'expo-store-review'
import type {Review} from './types'

const review: Review = {
  available: () => StoreReview.isAvailableAsync(),
  request: () => StoreReview.requestReview(),
}

export const {available, request} = review
