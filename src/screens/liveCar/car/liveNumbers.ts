import {useCallback, useSyncExternalStore} from 'react'
import type {StoreApi} from 'zustand'
import type {useLiveValues} from '@/services/obd/session/liveValues'
import {isSilent} from '@/services/obd/session/polls'

/**
 * A figure that changes many times a second; null while there is none. Needles follow it outside React,
 * and what is drawn with `useLiveNumber` is drawn anew only when its outcome changes.
 */
export type LiveNumber = {
  get(): number | null
  subscribe(changed: () => void): () => void
}

/** A number that never changes. */
export const steady = (value: number | null): LiveNumber => ({
  get: () => value,
  subscribe: () => () => {},
})

/** A number worked out from another, such as how far a gauge is turned up. */
export const derived = (
  {get, subscribe}: LiveNumber,
  select: (value: number | null) => number,
): LiveNumber => ({get: () => select(get()), subscribe})

const none = steady(null)

/** Draws only when the outcome of `select` changes, which must be a plain value, such as a text or a count. */
export function useLiveNumber<Outcome extends string | number | boolean | null | undefined>(
  number: LiveNumber = none,
  select: (value: number | null) => Outcome,
): Outcome {
  const outcome = useCallback(() => select(number.get()), [number, select])
  return useSyncExternalStore(number.subscribe, outcome, outcome)
}

type LiveValues = ReturnType<typeof useLiveValues.getState>

/** What a car says of itself, with nothing about whether it is real, simulated or the demo drive's. */
export type CarValues = Pick<
  LiveValues,
  'fast' | 'regular' | 'smoothed' | 'fuelEconomy' | 'findings'
>

/** The car tells something, or did until its link was lost. */
export const tellsValues = ({smoothed}: CarValues): boolean =>
  smoothed !== null && !isSilent(smoothed)

/** Whatever feeds the cockpit; `useLiveValues` is one. */
export type CarSource = Pick<StoreApi<CarValues>, 'getState' | 'getInitialState' | 'subscribe'>

export const numberOf = (
  source: CarSource,
  select: (values: CarValues) => number | null,
): LiveNumber => ({
  get: () => select(source.getState()),
  subscribe: source.subscribe,
})
