import type {Off} from '../../types'
import {simulatedPhone} from '../phone'

/** The page's second entry in the browser's history: the browser's "back" leaves that one first. */
const HELD = 'phone'

/**
 * Makes the browser's own "back" the phone's back key; else it would leave the page, and with it what was
 * typed there. It does so only where the app has nowhere to go back to.
 */
export function holdBrowserBack(): Off {
  const listening = new AbortController()
  const on = {signal: listening.signal, capture: true}
  const hold = () => {
    if (window.history.state !== HELD) window.history.pushState(HELD, '')
  }
  // A browser passes over an entry that a page made before its user did anything.
  window.addEventListener('pointerdown', hold, on)
  window.addEventListener('keydown', hold, on)
  window.addEventListener(
    'popstate',
    () => {
      if (window.history.state === HELD) return
      if (simulatedPhone.app.pressBack()) hold()
      else window.history.back()
    },
    on,
  )
  return () => listening.abort()
}
