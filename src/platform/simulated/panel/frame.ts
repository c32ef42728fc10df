import type {simulatedPhone} from '../phone'

type Control = {label: string; run: () => void}

/** What the app offers the panel and browser tests. */
export type AppOnDesk = {
  /** Buttons for the panel, such as to log out. */
  controls: Control[]
  /** Opens any screen directly. */
  openScreen(name: string, params?: object): void
  /** The name of the screen in front, if the app shows one yet. */
  screen(): string | undefined
}

export type PhoneOnDesk = typeof simulatedPhone & AppOnDesk

declare global {
  interface Window {
    /** The panel and browser tests drive the phone through this. */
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
