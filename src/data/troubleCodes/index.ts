import {IGNITION} from './ignition'
import type {DtcGenericEntry} from './records'
import {entriesOfStories} from './stories'

export * from './records'

const entries = entriesOfStories(IGNITION)

/** Our own work, written from the system by which the standard numbers codes. */
export const DTC_DICTIONARY = {count: entries.length, entries}

export const DTC_GENERIC_FALLBACK: {count: number; entries: readonly DtcGenericEntry[]} = {
  count: 0,
  entries: [],
}

export const DTC_MANUFACTURER_TITLES: {
  total: number
  makes: ReadonlyMap<string, ReadonlyMap<string, string>>
} = {total: 0, makes: new Map()}
