import {AccessibilityInfo} from 'react-native'
import type {ScreenReader} from './types'

export const screenReader: ScreenReader = {
  knowsRoles: false,
  isOn: () => AccessibilityInfo.isScreenReaderEnabled(),
  timeFor: ms => AccessibilityInfo.getRecommendedTimeoutMillis(ms),
}
