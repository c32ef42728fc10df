import {create} from 'zustand'
import type {CockpitPalette} from './palette'

type CockpitChrome = {
  /** Null while no cockpit is shown. */
  pal: CockpitPalette | null
  set(pal: CockpitPalette | null): void
}

/** The colours that the cockpit is drawn in, for the screen around it. */
export const useCockpitChromeStore = create<CockpitChrome>(set => ({
  pal: null,
  set: pal => set({pal}),
}))
