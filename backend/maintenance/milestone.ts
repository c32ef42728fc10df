import type {DueItem} from './items'

export const EVERY_KM = 5000
/** About a month of driving: what is further off would hide what is due now. */
const SHOWN_FROM = 1000

export type Serviced = {key: string; odometer: number}
export type Cost = {median: number; count: number}

type Vehicle = {
  /** The work that comes round again for it. */
  work: DueItem[]
  current: number | null
  services: Serviced[]
  /** Items that an active reminder follows. */
  tracked: Set<string>
}

/** The next multiple of `EVERY_KM` on the odometer, if it is near, with the work that is due there. */
export function nextMilestone(
  {work, current, services, tracked}: Vehicle,
  costs: Map<string, Cost>,
) {
  if (current === null) return undefined
  const checkpoint = (Math.floor(current / EVERY_KM) + 1) * EVERY_KM
  const remaining_km = Math.round(checkpoint - current)
  if (remaining_km > SHOWN_FROM) return undefined
  const items = work.flatMap(({key, name, interval_km}) => {
    if (!interval_km || !fallsDue(interval_km, checkpoint)) return []
    const done = isDone({key, interval_km}, checkpoint, services)
    return [{key, name, done, tracked: tracked.has(key), cost: costs.get(key)}]
  })
  return items.length ? {checkpoint, remaining_km, items} : undefined
}

export const fallsDue = (interval: number, checkpoint: number) =>
  Math.floor(checkpoint / interval) > Math.floor((checkpoint - EVERY_KM) / interval)

/** Whether the work was done so late that it isn't due again at the checkpoint. */
export const isDone = (
  {key, interval_km}: {key: string; interval_km: number | null},
  checkpoint: number,
  services: Serviced[],
) =>
  services.some(
    service => service.key === key && service.odometer > checkpoint - (interval_km ?? 0),
  )
