import {clamp} from '../sizes'

/** From `min` upward a gauge takes this colour. */
export type GaugeZone = {min: number; color: string}

/** The highest zone that a value has reached; without a value, the one where the gauge rests. */
export function zoneAt(zones: readonly GaugeZone[], value: number): GaugeZone | undefined {
  const reached = zones.filter(({min}) => min <= value)
  return reached.reduce<GaugeZone | undefined>(
    (highest, zone) => (highest && highest.min > zone.min ? highest : zone),
    undefined,
  )
}

/** How far a value stands from `min` to `max`, from 0 to 1. */
export const fractionOf = (value: number | null, min: number, max: number): number =>
  value === null || max <= min ? 0 : clamp((value - min) / (max - min), 0, 1)

/** The distance of the large marks that gives a scale some five of them, all at round numbers. */
export function niceTickStep(range: number): number {
  if (range <= 0) return 1
  const rough = range / 5
  const power = 10 ** Math.floor(Math.log10(rough))
  const lead = rough / power
  return power * (lead < 1.5 ? 1 : lead < 3 ? 2 : lead < 7 ? 5 : 10)
}

/** Clockwise from straight up. The large marks have a value. */
type Tick = {deg: number; value?: number}

const MINORS = [0.25, 0.5, 0.75]

export function buildTicks(min: number, max: number): Tick[] {
  const step = niceTickStep(max - min)
  const degOf = (value: number) => -90 + ((value - min) / (max - min)) * 180
  const ticks: Tick[] = []
  for (let value = min; value <= max + step / 1000; value += step) {
    if (value > min) ticks.push(...MINORS.map(part => ({deg: degOf(value - step * part)})))
    ticks.push({deg: degOf(value), value: Math.round(value)})
  }
  return ticks
}
