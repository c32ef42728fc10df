import type {RainLevel} from './weather'

type Range = readonly [least: number, most: number]
type Look = {
  drops: number
  /** How long a drop falls, in ms. */
  fall: Range
  width: number
  opacity: Range
  /** How much of its blue the rain lays over the map. */
  tint: number
}

export const RAIN: Record<RainLevel, Look> = {
  drizzle: {drops: 26, fall: [1000, 1500], width: 1.4, opacity: [0.3, 0.55], tint: 0.4},
  light: {drops: 46, fall: [820, 1200], width: 1.6, opacity: [0.4, 0.65], tint: 0.65},
  moderate: {drops: 78, fall: [660, 1000], width: 1.9, opacity: [0.45, 0.8], tint: 0.85},
  heavy: {drops: 116, fall: [540, 820], width: 2.1, opacity: [0.5, 0.9], tint: 1},
  violent: {drops: 150, fall: [440, 700], width: 2.4, opacity: [0.55, 0.95], tint: 1.15},
}

export type Drop = {
  /** A share of the layer's width. */
  left: number
  len: number
  /** Both in ms. */
  dur: number
  delay: number
  opacity: number
}

const SEED = 20_260
export const LONGEST_DROP = 40
export const LONGEST_DELAY = 900

/** The drops of a rain, the same at every time and on every phone. */
export function makeDrops(level: RainLevel): Drop[] {
  const {drops, fall, opacity} = RAIN[level]
  let seed = SEED + drops
  const within = ([least, most]: Range) => {
    seed = (seed * 16807) % 2147483647
    return least + (seed / 2147483647) * (most - least)
  }
  return Array.from({length: drops}, () => ({
    left: within([0, 1]),
    len: within([16, LONGEST_DROP]),
    dur: within(fall),
    delay: within([0, LONGEST_DELAY]),
    opacity: within(opacity),
  }))
}
