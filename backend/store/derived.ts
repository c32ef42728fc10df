import type {Store} from './store'

/** Answers about so many vehicles are kept: those that were asked about last. */
const MOST_VEHICLES = 50

type Kept = Map<unknown, {revision: string | undefined; answer: unknown}>
const memories = new WeakMap<Store, Map<number, Kept>>()

const DRIVES = ['vehicles', 'gps_trips', 'obd_sessions']
/** The tables that an answer may follow from, where it doesn't need all that is known of a vehicle. */
const PARTS = {drives: DRIVES, odometer: [...DRIVES, 'readings']}
type Part = keyof typeof PARTS | 'all'

const partsWith = (table: string): Part[] => [
  'all',
  ...(['drives', 'odometer'] as const).filter(part => PARTS[part].includes(table)),
]

/** Nobody may change what others will read too. */
type Shared<Answer> = Answer extends (infer One)[] ? readonly Readonly<One>[] : Readonly<Answer>

/**
 * Remembers what follows from a vehicle's records, or from a part of them, until any of those changes. The work gets
 * no clock: an answer that depends on the day is worked out from this one.
 */
export function derived<Answer>(
  work: (store: Store, vehicle: number) => Answer,
  part: Part = 'all',
) {
  return (store: Store, vehicle: number): Shared<Answer> => {
    const kept = keptOf(store, vehicle)
    const revision = revisionOf(store, vehicle, part)
    let known = kept.get(work)
    if (!known || known.revision !== revision) {
      known = {revision, answer: work(store, vehicle)}
      kept.set(work, known)
    }
    return known.answer as Shared<Answer>
  }
}

/** Remembers what follows from a list that nobody changes any more, such as a whole log, for as long as it is used. */
export function onceFor<List extends object, Answer>(work: (list: List) => Answer) {
  const known = new WeakMap<List, Answer>()
  return (list: List): Answer => {
    const answer = known.get(list) ?? work(list)
    known.set(list, answer)
    return answer
  }
}

function keptOf(store: Store, vehicle: number): Kept {
  const memory = memories.get(store) ?? new Map<number, Kept>()
  memories.set(store, memory)
  const kept: Kept = memory.get(vehicle) ?? new Map()
  // The one that was asked about last stands last.
  memory.delete(vehicle)
  memory.set(vehicle, kept)
  const [oldest] = memory.keys()
  if (memory.size > MOST_VEHICLES && oldest !== undefined) memory.delete(oldest)
  return kept
}

/** For tests, which compare what is remembered with what is worked out anew. */
export const forget = (store: Store) => memories.delete(store)

const revisionOf = (store: Store, vehicle: number, part: Part) =>
  store.one<{revision: string}>(
    'select revision from revisions where vehicle_id = ? and part = ?',
    vehicle,
    part,
  )?.revision

/**
 * Has every write to a vehicle, or to a table with a vehicle's records, give another revision to all that is known of it
 * and to the parts with that table. It is random, so that none comes again after a write was taken back.
 */
export function followChanges(store: Store) {
  const tables = store.all<{name: string; vehicle: string}>(
    `select tables.name, columns.name as vehicle
     from sqlite_schema tables join pragma_table_info(tables.name) columns
     where tables.type = 'table' and columns.name = iif(tables.name = 'vehicles', 'id', 'vehicle_id')`,
  )
  store.execute(
    `create temp table revisions (vehicle_id integer, part text, revision text, primary key (vehicle_id, part))
     without rowid`,
  )
  for (const {name, vehicle} of tables) {
    const parts = partsWith(name)
    for (const [write, rows] of Object.entries(changed)) {
      const revise = rows.map(
        row => `delete from revisions
            where vehicle_id = ${row}.${vehicle} and part in (${parts.map(part => `'${part}'`)});
          insert into revisions
            values ${parts.map(part => `(${row}.${vehicle}, '${part}', hex(randomblob(8)))`)};`,
      )
      store.execute(
        `create temp trigger ${name}_${write} after ${write} on main.${name} begin ${revise.join('')} end`,
      )
    }
  }
}
const changed = {insert: ['new'], update: ['old', 'new'], delete: ['old']}
