import type {Store} from './store'

/** Answers about so many vehicles are kept: those that were asked about last. */
const MOST_VEHICLES = 50

type Kept = {revision: string | undefined; answers: Map<unknown, unknown>}
const memories = new WeakMap<Store, Map<number, Kept>>()

/** Nobody may change what others will read too. */
type Shared<Answer> = Answer extends (infer One)[] ? readonly Readonly<One>[] : Readonly<Answer>

/**
 * Remembers what follows from a vehicle's records until any of them changes. The work gets no clock: an answer
 * that depends on the day is worked out from this one.
 */
export function derived<Answer>(work: (store: Store, vehicle: number) => Answer) {
  return (store: Store, vehicle: number): Shared<Answer> => {
    const {answers} = keptOf(store, vehicle)
    if (!answers.has(work)) answers.set(work, work(store, vehicle))
    return answers.get(work) as Shared<Answer>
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
  const revision = revisionOf(store, vehicle)
  const known = memory.get(vehicle)
  const kept = known && known.revision === revision ? known : {revision, answers: new Map()}
  // The one that was asked about last stands last.
  memory.delete(vehicle)
  memory.set(vehicle, kept)
  const [oldest] = memory.keys()
  if (memory.size > MOST_VEHICLES && oldest !== undefined) memory.delete(oldest)
  return kept
}

/** For tests, which compare what is remembered with what is worked out anew. */
export const forget = (store: Store) => memories.delete(store)

const revisionOf = (store: Store, vehicle: number) =>
  store.one<{revision: string}>('select revision from revisions where vehicle_id = ?', vehicle)
    ?.revision

/**
 * Has every write to a vehicle, or to a table with a vehicle's records, give it another revision. It is random, so that
 * none comes again after a write was taken back.
 */
export function followChanges(store: Store) {
  const tables = store.all<{name: string; vehicle: string}>(
    `select tables.name, columns.name as vehicle
     from sqlite_schema tables join pragma_table_info(tables.name) columns
     where tables.type = 'table' and columns.name = iif(tables.name = 'vehicles', 'id', 'vehicle_id')`,
  )
  store.execute('create temp table revisions (vehicle_id integer primary key, revision text)')
  for (const {name, vehicle} of tables) {
    for (const [write, rows] of Object.entries(changed)) {
      const revise = rows.map(
        row => `delete from revisions where vehicle_id = ${row}.${vehicle};
          insert into revisions values (${row}.${vehicle}, hex(randomblob(8)));`,
      )
      store.execute(
        `create temp trigger ${name}_${write} after ${write} on main.${name} begin ${revise.join('')} end`,
      )
    }
  }
}
const changed = {insert: ['new'], update: ['old', 'new'], delete: ['old']}
