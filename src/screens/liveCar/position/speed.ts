import type {CarSource, LiveNumber} from '../car/liveNumbers'
import {metricOf, primaryMetric} from '../car/metrics'
import type {Positions} from './positions'

const {def: SPEED} = primaryMetric([], 'speedKmh')

/** The speed by the phone's positions, which wander a little while the vehicle stands. */
export const speedAlong = (positions: Positions): LiveNumber => ({
  get() {
    const {position, isOld} = positions.getState()
    return !position || isOld ? null : position.speedKmh < 2 ? 0 : Math.round(position.speedKmh)
  },
  subscribe: positions.subscribe,
})

/** The car's own speed, or that by the phone's positions while the car tells none. */
export function speedOf(values: CarSource, positions: Positions): LiveNumber {
  const told = metricOf(values, SPEED).value
  const along = speedAlong(positions)
  return {
    get: () => told.get() ?? along.get(),
    subscribe(changed) {
      const offs = [told.subscribe(changed), along.subscribe(changed)]
      return () => {
        for (const off of offs) off()
      }
    },
  }
}
