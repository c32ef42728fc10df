import {createNavigationContainerRef} from '@react-navigation/native'
import {pause} from '@/platform/pause'

/** For notification taps, links and overlays, which stand outside the screens. */
export const navigationRef = createNavigationContainerRef()

const LOOKED_EVERY_MS = 100

/** Whether there are screens within that time. The app that has just started restores its session first. */
export async function untilScreens(withinMs: number): Promise<boolean> {
  for (let waited = 0; !navigationRef.isReady(); waited += LOOKED_EVERY_MS) {
    if (waited >= withinMs) return false
    await pause(LOOKED_EVERY_MS)
  }
  return true
}
