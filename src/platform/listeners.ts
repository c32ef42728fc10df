import type {Off} from './types'

export function createListeners<Value>() {
  let listeners: {hear: (value: Value) => void}[] = []
  return {
    add(hear: (value: Value) => void): Off {
      const listener = {hear}
      listeners = [...listeners, listener]
      return () => {
        listeners = listeners.filter(other => other !== listener)
      }
    },
    tell(value: Value): void {
      for (const {hear} of listeners) hear(value)
    },
  }
}
