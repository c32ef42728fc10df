import {createNavigationContainerRef} from '@react-navigation/native'

/** For notification taps, links and overlays, which stand outside the screens. */
export const navigationRef = createNavigationContainerRef()
