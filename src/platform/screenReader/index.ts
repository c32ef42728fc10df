import {AccessibilityInfo} from 'react-native'
import type {ScreenReader} from './types'

export const screenReader: ScreenReader = {
  knowsRoles: false,
  goTo: view => AccessibilityInfo.sendAccessibilityEvent(view, 'focus'),
  isOn: () => AccessibilityInfo.isScreenReaderEnabled(),
  timeFor: ms => AccessibilityInfo.getRecommendedTimeoutMillis(ms),
}
