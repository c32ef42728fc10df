import {sharedHold} from '../runtime/sharedHold'
import type {Runtime} from '../runtime/types'
import type {Operations} from './operations'

export function createRuntime(operations: Operations): Runtime {
  const log = (operation: string) => () => operations.run(`runtime.${operation}`, [], () => {})

  return {
    holdTimers: sharedHold(log('holdTimers'), log('releaseTimers')),
    duck: sharedHold(log('takeAudioFocus'), log('releaseAudioFocus')),
  }
}
