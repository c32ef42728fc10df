import {createHash} from 'node:crypto'
import {existsSync, renameSync} from 'node:fs'
import {followChanges} from './derived'
import {Store} from './store'
import {tables} from './tables'

/** Changes with the tables, but not with their comments: a file of another shape can't be read. */
const shape = createHash('sha256')
  .update(tables.replace(/ *--.*/g, ''))
  .digest()
  .readInt32BE()

/** Opens the file. One that an older version made is set aside, not deleted. */
export function openStore(file: string): Store {
  const store = storeIn(file)
  followChanges(store)
  return store
}

function storeIn(file: string): Store {
  if (existsSync(file)) {
    const store = new Store(file)
    if (shapeOf(store) === shape) return store
    store.close()
    const kept = freeName(`${file}.old`)
    renameSync(file, kept)
    console.log(`The data file was made by another version. It is kept as ${kept}`)
  }
  const store = new Store(file)
  store.execute(tables)
  store.execute(`pragma user_version = ${shape}`)
  return store
}

/** The name, with a number behind it where files of earlier versions have taken it. */
function freeName(name: string): string {
  let free = name
  for (let number = 2; existsSync(free); number++) free = `${name}${number}`
  return free
}

const shapeOf = (store: Store) =>
  store.one<{user_version: number}>('pragma user_version')?.user_version
