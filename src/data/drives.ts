import {sum} from './figures'

/** Who drove for less than this has shown nothing of how they drive. */
export const LEAST_SCORED_S = 60

/**
 * What a route tells for certain. Under a roof, phones guess their place, and say that the car stands: neither is shown,
 * nor held against whoever drives.
 */
export const certainOf = <Point extends {vague?: unknown}>(route: readonly Point[]): Point[] =>
  route.filter(({vague}) => !vague)

/** What a phone or an adapter recorded of a drive. */
type Recording = {
  started_at: string
  ended_at: string
  km: number
  /** For how long the vehicle stood meanwhile, as far as that is known: an adapter also records an idling engine. */
  standing_seconds?: number
}
type Span = Pick<Recording, 'started_at' | 'ended_at'>

/** Phone and adapter, or two phones, often record the same drive: here those that overlap are together. */
export function byDrive<One extends Recording>(recordings: readonly One[]): [One, ...One[]][] {
  const groups: [One, ...One[]][] = []
  for (const recording of [...recordings].sort(byStart)) {
    const group = groups.at(-1)
    if (group?.some(({ended_at}) => recording.started_at < ended_at)) group.push(recording)
    else groups.push([recording])
  }
  return groups
}

/**
 * The longest way counts whole, each other one only for the part of its time that nothing longer covers. Where the
 * others tell more together, as when an adapter lost its link, it is the longest that fills what they leave.
 */
export function countedParts<One extends Recording>(group: readonly One[]): [One, number][] {
  const [longest, ...others] = [...group].sort((one, other) => other.km - one.km)
  if (!longest) return []
  const whole = partsInTurn([longest, ...others])
  const pieces = partsInTurn(others)
  if (kmOf(pieces) <= longest.km) return whole
  const filled = partsInTurn([...others, longest])
  return kmOf(filled) > kmOf(whole) ? filled : whole
}

const kmOf = (parts: [Recording, number][]) => sum(parts.map(([{km}, part]) => km * part))

/** The first one whole, each other one only for the part of its time that none before it covers. */
export const partsInTurn = <One extends Recording>(group: readonly One[]): [One, number][] =>
  group.map((one, index) => [one, partOutside(one, group.slice(0, index))])

/** One device begins or ends a little beside the other, while the vehicle stands. */
export const BESIDE_MS = 5 * 60_000

/** Which part of a way was driven while none of the others lasted. */
function partOutside(recording: Recording, others: readonly Span[]): number {
  const [from, to] = [Date.parse(recording.started_at), Date.parse(recording.ended_at)]
  const meanwhile = others.filter(
    ({started_at, ended_at}) => Date.parse(started_at) < to && Date.parse(ended_at) > from,
  )
  if (!meanwhile.length) return 1
  let outside = 0
  let reached = from
  const reach = (start: number, end: number) => {
    if (start - reached > BESIDE_MS) outside += start - reached
    reached = Math.max(reached, end)
  }
  for (const {started_at, ended_at} of meanwhile.sort(byStart)) {
    reach(Date.parse(started_at), Date.parse(ended_at))
  }
  reach(to, to)
  const standing = 1000 * (recording.standing_seconds ?? 0)
  return Math.max(0, outside - standing) / (to - from - standing) || 0
}

const byStart = (one: Span, other: Span) => (one.started_at < other.started_at ? -1 : 1)

export type Trip = {
  started_at: string
  ended_at: string
  distance_km: number
  driving_time_seconds?: number | null
}

/** How often, how far and how long a vehicle drove on these trips, however many phones recorded them. */
export function drivenOn(trips: readonly Trip[]) {
  const drives = byDrive(trips.map(trip => ({...trip, km: trip.distance_km})))
  const parts = drives.flatMap(countedParts)
  return {
    drives: drives.length,
    km: sum(parts.map(([{km}, part]) => km * part)),
    seconds: sum(parts.map(([trip, part]) => (trip.driving_time_seconds ?? 0) * part)),
  }
}
