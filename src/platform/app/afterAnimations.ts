import type {Off} from '../types'

const SCREEN_CHANGE_MS = 400
const LONGEST_WAIT_MS = 2000

/** Runs once a screen change is over and the app is idle. */
export function afterAnimations(run: () => void): Off {
  let cancelIdle: Off = () => {}
  const timer = setTimeout(() => {
    cancelIdle = whenIdle(run)
  }, SCREEN_CHANGE_MS)
  return () => {
    clearTimeout(timer)
    cancelIdle()
  }
}

function whenIdle(run: () => void): Off {
  // Some browsers lack `requestIdleCallback`.
  if (typeof requestIdleCallback !== 'function') {
    run()
    return () => {}
  }
  const request = requestIdleCallback(run, {timeout: LONGEST_WAIT_MS})
  return () => cancelIdleCallback(request)
}
