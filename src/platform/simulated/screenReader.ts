import {createStore} from 'zustand/vanilla'
import type {ScreenReader} from '../screenReader/types'

export function createScreenReader() {
  const settings = createStore(() => ({
    isOn: false,
    /** How long the user wants words to stand at least. */
    longerMs: 0,
  }))
  return {
    // The browser's own.
    knowsRoles: true,
    goTo: view => view.focus(),
    isOn: async () => settings.getState().isOn,
    timeFor: async ms => Math.max(ms, settings.getState().longerMs),

    settings,
  } satisfies ScreenReader & Record<string, unknown>
}
