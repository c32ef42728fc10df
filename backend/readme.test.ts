import {readdirSync, readFileSync} from 'node:fs'
import {join} from 'node:path'

const root = join(__dirname, '..')
const folders = ['assets', 'backend', 'bench', 'e2e', 'modules', 'scripts', 'src', 'test']

/** Within a line, the README names neighbours of a file by their own names alone. */
it('finds every file and folder that the README names', () => {
  const inside = folders.flatMap(folder =>
    readdirSync(join(root, folder), {recursive: true, encoding: 'utf8'}).map(path =>
      join('/', folder, path).replaceAll('\\', '/'),
    ),
  )
  const paths = [...inside, ...readdirSync(root).map(name => `/${name}`)]
  const readme = readFileSync(join(root, 'README.md'), 'utf8')
  const named = [...readme.matchAll(/[`(]([\w./-]+(?:\/|\.(?:tsx?|md|webp)))[`)]/g)]
  const wanted = named.map(([, name = '']) => `/${name.replace(/\/$/, '')}`)
  expect(wanted.length).toBeGreaterThan(50)
  expect(wanted.filter(name => !paths.some(path => path.endsWith(name)))).toEqual([])
})
