import type {simulatedPhone} from '../phone'

type Control = {label: string; run: () => void}

/** What only the app itself can do for whoever tries it. */
export type AppOnDesk = {
  /** What the panel offers, such as to log out. */
  controls: Control[]
  /** Any screen, wherever the app would have led to it. */
  openScreen(name: string, params?: object): void
  /** The route in front, unless the app shows none yet. */
  screen(): string | undefined
}

export type PhoneOnDesk = typeof simulatedPhone & AppOnDesk

declare global {
  interface Window {
    /** For the panel and for journeys in a real browser. */
    simulatedPhone?: PhoneOnDesk
  }
}

export const PHONE_FRAME = 'simulated-phone'
export const PHONE_STARTED = 'simulated phone started'

/**
 * A wide window shows the phone beside its panel. The phone then runs in a frame of its own, so that
 * the app measures a phone's screen and its sheets stay inside. Decided once: a page that changed
 * sides on a resize would lose what the user was doing.
 */
export const opensDesk =
  typeof window !== 'undefined' &&
  window.top === window &&
  window.matchMedia('(min-width: 900px)').matches
