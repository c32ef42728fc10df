import type {App} from '../app/types'

const LONGEST_RETURN_MS = 1000

/**
 * The phone's own dialogs and its permission page answer a moment before the app is in front again. Waits
 * for that moment, and not much longer.
 */
export function soonInFront({state, onState}: Pick<App, 'state' | 'onState'>): Promise<void> {
  if (state() === 'active') return Promise.resolve()
  return new Promise(resolve => {
    const end = () => {
      off()
      clearTimeout(limit)
      resolve()
    }
    const limit = setTimeout(end, LONGEST_RETURN_MS)
    const off = onState(now => {
      if (now === 'active') end()
    })
  })
}
