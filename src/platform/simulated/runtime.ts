import {createStore} from 'zustand/vanilla'
import {sharedHold, TIMERS_WITHIN_MS} from '../runtime/sharedHold'
import type {Runtime} from '../runtime/types'
import type {Operations} from './operations'

export function createRuntime(operations: Operations) {
  /** Whether the sound of other apps is lowered. */
  const sound = createStore<{lowered: boolean}>(() => ({lowered: false}))
  const log = (operation: string, work = () => {}) => {
    return () => operations.run(`runtime.${operation}`, [], work)
  }

  return {
    holdTimers: sharedHold(log('holdTimers'), log('releaseTimers'), TIMERS_WITHIN_MS),
    duck: sharedHold(
      log('takeAudioFocus', () => sound.setState({lowered: true})),
      log('releaseAudioFocus', () => sound.setState({lowered: false})),
    ),

    sound,
  } satisfies Runtime & Record<string, unknown>
}
