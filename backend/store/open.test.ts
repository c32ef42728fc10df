import {mkdtempSync, readFileSync} from 'node:fs'
import {tmpdir} from 'node:os'
import {join} from 'node:path'
import Database from 'libsql'
import {openStore} from './open'

it('keeps what each earlier version has left', () => {
  const file = join(mkdtempSync(join(tmpdir(), 'store-')), 'data.sqlite')
  for (const note of ['a year of records', 'another year']) {
    const store = new Database(file)
    store.exec(`pragma user_version = 1; create table log (note text)`)
    store.exec(`insert into log values ('${note}')`)
    store.close()
    openStore(file).close()
    // The next version finds a new file with other tables.
    const opened = new Database(file)
    opened.exec('pragma user_version = 1')
    opened.close()
  }
  expect(readFileSync(`${file}.old`, 'latin1')).toContain('a year of records')
  expect(readFileSync(`${file}.old2`, 'latin1')).toContain('another year')
})
