import {createLogger} from '@/platform/log'
import type {Off} from '@/platform/types'

const logger = createLogger('ble')

/** A failing listener keeps neither the others nor the caller from going on. */
export function tellSafely<Values extends unknown[]>(
  listener: (...values: Values) => void,
  ...values: Values
): void {
  try {
    listener(...values)
  } catch (error) {
    logger.warn('A listener failed', error)
  }
}

export function createSafeListeners<Values extends unknown[]>() {
  const listeners = new Set<(...values: Values) => void>()

  return {
    add(listener: (...values: Values) => void): Off {
      listeners.add(listener)
      return () => {
        listeners.delete(listener)
      }
    },

    tell(...values: Values): void {
      for (const listener of listeners) tellSafely(listener, ...values)
    },
  }
}
