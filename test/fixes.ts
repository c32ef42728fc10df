import type {Fix} from '@/platform/location'

const METRES_PER_DEGREE = 111_195

export type Told = {kmh?: number | null; metres?: number; east?: number; accuracy?: number | null}

/** A position from the phone at that time, so many metres north and east of a fixed point. */
export const fixAt = (
  timestamp: number,
  {kmh = 36, metres = 0, east = 0, accuracy = 5}: Told = {},
): Fix => ({
  timestamp,
  coords: {
    latitude: 10 + metres / METRES_PER_DEGREE,
    longitude: 106 + east / METRES_PER_DEGREE / Math.cos(Math.PI / 18),
    speed: kmh === null ? null : kmh / 3.6,
    heading: null,
    accuracy,
  },
})
