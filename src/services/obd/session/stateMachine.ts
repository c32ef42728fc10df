import {createLogger} from '@/platform/log'
import {createSafeListeners} from '../listeners'

const logger = createLogger('knowledge')

const LONGEST_HISTORY = 200

/** Which states may follow each other. */
const NEXT = {
  DISCONNECTED: ['CONNECTING'],
  CONNECTING: ['CONNECTED', 'DISCONNECTED'],
  CONNECTED: ['ELM_READY', 'DISCONNECTED'],
  ELM_READY: ['ENGINE_OFF', 'ENGINE_IDLE', 'DRIVING', 'DISCONNECTED'],
  ENGINE_OFF: ['ENGINE_IDLE', 'DRIVING', 'STOPPED', 'DISCONNECTED'],
  ENGINE_IDLE: ['ENGINE_OFF', 'DRIVING', 'STOPPED', 'DISCONNECTED'],
  DRIVING: ['ENGINE_OFF', 'ENGINE_IDLE', 'STOPPED', 'DISCONNECTED'],
  STOPPED: ['DISCONNECTED'],
} as const

export type SessionState = keyof typeof NEXT
export type SessionMove = {state: SessionState; at: number}

/** Where the session stands. Moves that can't follow are ignored, so that callers needn't look first. */
export function createSessionStateMachine() {
  const listeners = createSafeListeners<[SessionState]>()
  let state: SessionState = 'DISCONNECTED'
  let history: SessionMove[] = []

  const moveTo = (next: SessionState) => () => {
    if (next === state) return
    const allowed: readonly SessionState[] = NEXT[state]
    if (!allowed.includes(next)) {
      logger.debug('ignored', state, '→', next)
      return
    }
    state = next
    history = [...history, {state, at: Date.now()}].slice(-LONGEST_HISTORY)
    logger.info(state)
    listeners.tell(state)
  }

  return {
    getState: (): SessionState => state,
    /** Oldest first. */
    getHistory: (): SessionMove[] => [...history],
    subscribe: listeners.add,

    setConnecting: moveTo('CONNECTING'),
    setConnected: moveTo('CONNECTED'),
    setElmReady: moveTo('ELM_READY'),
    setEngineOff: moveTo('ENGINE_OFF'),
    setEngineIdle: moveTo('ENGINE_IDLE'),
    setDriving: moveTo('DRIVING'),
    setStopped: moveTo('STOPPED'),
    setDisconnected: moveTo('DISCONNECTED'),

    clearHistory(): void {
      history = []
    },
    /** Tells no listener. */
    reset(): void {
      state = 'DISCONNECTED'
      history = []
    },
  }
}

export const obdSessionStateMachine = createSessionStateMachine()
