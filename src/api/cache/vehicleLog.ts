import {queryOptions} from '@tanstack/react-query'
import dayjs from 'dayjs'
import {translate} from '@/i18n'
import {getRegionProfile, type RegionProfile, regionOfVehicle} from '@/region'
import {clearDate, todayStr} from '@/region/day'
import {loadedVehicles} from '../vehicles'
import {type Addition, addRecord, type Saved, useAdding} from './adding'
import type {Changed, Family} from './changes'
import {useDeleting} from './deleting'
import {addToLog} from './listedRows'
import {type PageAnswer, type PageCounts, pageFrom} from './listPages'
import {filledUp} from './merging'
import {latestOf} from './queryClient'
import {useStoredRecord} from './storedRecord'
import {useUpdating} from './updating'

/** Something that was logged for a vehicle, such as a refuel. */
export type LogEntry = {
  id: number
  vehicle_id: number
  /** The day, "YYYY-MM-DD"; some answers add the time. */
  ngay: string
  odometer?: number | null
  /** The address of the stored receipt, which forms send as `photo`. */
  dinh_kem_url?: string | null
}

/** What a form sends. Without a day it is today's, by the server's clock. */
type NewEntry = {vehicle_id: number; is_odometer_filled_in?: boolean} & Partial<
  Pick<LogEntry, 'ngay'>
>

/** Days, "YYYY-MM-DD", both included. */
export type Period = {from?: string; to?: string}

/** One kind of entries: its requests, and the names of its queries. */
type Kind<Entry extends LogEntry, New extends NewEntry, Changes, ListMeta, SavedMeta> = {
  /** Begins the key of a single entry. Under this name `changes.ts` says what a change makes stale. */
  record: Changed & Family
  /** Begins the keys of the log's pages. */
  log: Family
  /** Whether users often have equal entries of one day, as several parking fees. */
  canRepeat?: boolean
  /** One page, newest entries first. The period is for lists that the server can limit to some days. */
  list(
    vehicleId: number,
    page: number,
    period: Period,
  ): Promise<{data: PageAnswer<Entry, ListMeta>}>
  get(id: number): Promise<{data: {data: Entry}}>
  create: Addition<New, Entry, SavedMeta>['create']
  /** Makes a stored entry one that says what the form of a new one says by now. */
  correct(id: number, entry: New, before: New[]): Promise<{data: Saved<Entry, SavedMeta>}>
  update(id: number, changes: Changes): Promise<{data: Saved<Entry, SavedMeta>}>
  delete(id: number): Promise<unknown>
  /** Whether a stored entry of the same day says what was sent. */
  isSame(stored: Entry, sent: New): boolean
  /** Whether the form may be meant to correct a stored entry of the same day; always, if left out. */
  isLike?(stored: Entry, sent: New): boolean
  /** What an entry is called in a sentence, such as "Refuel of 50.000đ". */
  nameOf(entry: Entry | New, region: RegionProfile): string
}

/** All that screens need for one kind of entries; `refuels.ts` is an example. */
export function vehicleLog<
  Entry extends LogEntry,
  New extends NewEntry,
  Changes,
  ListMeta,
  SavedMeta,
>(kind: Kind<Entry, New, Changes, ListMeta, SavedMeta>) {
  const {record, log} = kind

  const loadPage = async (vehicleId: number, page: number, period: Period = {}) =>
    pageFrom((await kind.list(vehicleId, page, period)).data)

  const pageQuery = (vehicleId: number | null | undefined, page = 1, {from, to}: Period = {}) =>
    queryOptions({
      queryKey: [log, vehicleId, page, from, to],
      queryFn: () => loadPage(vehicleId as number, page, {from, to}),
      enabled: !!vehicleId,
    })

  async function latestOfDay(entry: New): Promise<readonly Entry[] | undefined> {
    const newest = await latestOf(pageQuery(entry.vehicle_id))
    return newest && reachesBackTo(dayOf(entry), newest) ? newest.data : undefined
  }

  function nameOf(entry: Entry | New): string {
    const vehicle = loadedVehicles().find(({id}) => id === entry.vehicle_id)
    return kind.nameOf(entry, regionOfVehicle(vehicle, getRegionProfile()))
  }

  const addition: Addition<New, Entry, SavedMeta> = {
    record,
    lists: log,
    show: entry => addToLog(log, entry),
    create: kind.create,
    correct: (id, entry, before) =>
      kind.correct(id, {...entry, ngay: entry.ngay?.slice(0, 10)}, before),
    vehicleOf: ({vehicle_id}) => vehicle_id,
    delete: kind.delete,
    get: kind.get,
    latest: kind.canRepeat ? latestOfDay : undefined,
    async load(entry) {
      const day = dayOf(entry)
      const pages: Record<number, Awaited<ReturnType<typeof loadPage>>> = {}
      const load = async (page: number) => {
        pages[page] ??= await loadPage(entry.vehicle_id, page, {from: day, to: day})
        return pages[page]
      }
      const rows: Entry[] = []
      for (let page = await firstPageOf(day, load); ; page += 1) {
        const loaded = await load(page)
        rows.push(...loaded.data)
        if (reachesBackTo(day, loaded)) return rows
      }
    },
    isSame: (stored, sent) => isOfDay(stored, sent) && kind.isSame(stored, sent),
    isLike: (stored, sent) => isOfDay(stored, sent) && (kind.isLike?.(stored, sent) ?? true),
    completed(entry, sent) {
      const picture = entry.dinh_kem_url
      // A stored odometer comes back as it was; only one that was missing is the form's.
      const is_odometer_filled_in = entry.odometer != null || sent.is_odometer_filled_in
      const whole = filledUp({...entry, photo: picture, is_odometer_filled_in}, sent)
      return whole && {...whole, ...(picture && {photo: undefined}), ngay: dayOf(sent)}
    },
    nameSent: nameOf,
    tellStored(entry) {
      const name = nameOf(entry)
      return entry.ngay.startsWith(todayStr())
        ? translate('common.twin_today', {name})
        : translate('common.twin_day', {name, day: clearDate(entry.ngay)})
    },
  }

  return {
    /** The query for one page, for whoever shows several at once. */
    pageQuery,
    /** One entry, for the form that changes it. */
    useEntry: (id: number) => useStoredRecord<Entry>([record, id], () => kind.get(id)),
    useCreate: () => useAdding(addition),
    useUpdate: () =>
      useUpdating(record, log, ({id, data}: {id: number; data: Changes}) => kind.update(id, data)),
    useDelete: () => useDeleting(record, log, kind.delete),
    /** Adds an entry without a form, as Kivo does. */
    add: (entry: New) => addRecord(addition, entry),
  }
}

const dayOf = ({ngay}: NewEntry): string => ngay ?? dayjs().format('YYYY-MM-DD')

const isOfDay = ({ngay}: LogEntry, sent: NewEntry) => ngay.startsWith(dayOf(sent))

/** Whether no entry of that day stands on a later page. */
const reachesBackTo = (
  day: string,
  {data, hasMore}: {data: readonly LogEntry[]; hasMore?: boolean},
): boolean => !hasMore || (data.at(-1)?.ngay ?? '') < day

type LoadedPage = {data: readonly LogEntry[]; meta?: unknown; hasMore?: boolean}

/** The first page that isn't all newer than that day. Searched by halves, since a log may span years. */
async function firstPageOf(
  day: string,
  load: (page: number) => Promise<LoadedPage>,
): Promise<number> {
  const isNewer = async (page: number) => {
    const {data, hasMore} = await load(page)
    return !!hasMore && (data.at(-1)?.ngay.slice(0, 10) ?? '') > day
  }
  if (!(await isNewer(1))) return 1
  const {last_page}: PageCounts = (await load(1)).meta ?? {}
  let newer = 1
  let first = last_page ?? 2
  while (await isNewer(first)) {
    newer = first
    first *= 2
  }
  while (first - newer > 1) {
    const middle = Math.floor((newer + first) / 2)
    if (await isNewer(middle)) newer = middle
    else first = middle
  }
  return first
}
