import {useEffect} from 'react'
import {createStore, type StoreApi} from 'zustand'
import type {CarSource} from '@/screens/liveCar/car/liveNumbers'
import {type MetricKey, metricOf, OBD_METRICS} from '@/screens/liveCar/car/metrics'

/** After so many readings, a value that hasn't come yet is taken for one that the car doesn't give. */
export const ENOUGH_SNAPSHOTS = 2

type Memory = {
  /** The metrics that ever had a value. */
  told: readonly MetricKey[]
  /** How many readings there were, counted up to `ENOUGH_SNAPSHOTS`. */
  snapshots: number
  countedAt: number
}

export type CarMemory = StoreApi<Memory>

/** By vehicle, until the app ends: a cockpit that is opened again looks as it was left. */
const memories = new Map<number, CarMemory>()

function memoryOf(vehicleId: number): CarMemory {
  const memory =
    memories.get(vehicleId) ?? createStore<Memory>(() => ({told: [], snapshots: 0, countedAt: 0}))
  memories.set(vehicleId, memory)
  return memory
}

export const hasEverConnected = ({told, snapshots}: Memory): boolean =>
  told.length > 0 || snapshots > 0

/** Which values this vehicle has given so far. It goes on counting while a view uses it. */
export function useCarMemory(vehicleId: number, values: CarSource): CarMemory {
  const memory = memoryOf(vehicleId)
  useEffect(() => {
    const metrics = OBD_METRICS.map(def => metricOf(values, def))
    function remember(): void {
      const {told, snapshots, countedAt} = memory.getState()
      const at = values.getState().smoothed?.timestamp ?? countedAt
      if (at !== countedAt && snapshots < ENOUGH_SNAPSHOTS) {
        memory.setState({snapshots: snapshots + 1, countedAt: at})
      }
      const newly = metrics.filter(
        ({def, value}) => !told.includes(def.key) && value.get() !== null,
      )
      if (newly.length) memory.setState({told: [...told, ...newly.map(({def}) => def.key)]})
    }
    remember()
    return values.subscribe(remember)
  }, [memory, values])
  return memory
}
