// node scripts/prepare.js [browser] [java]: installs what a command of package.json needs and doesn't find.
// Any Node must be able to read this file: an old one has to say that it is too old.
const {engines} = require('../package.json')

const needed = engines.node.replace('>=', '')
const {node} = process.versions
if (node.localeCompare(needed, 'en', {numeric: true}) < 0) {
  console.error(`Tarquel needs Node ${needed} or newer, and this is Node ${node}.`)
  process.exit(1)
}

const {ensureBrowser, ensureJava, ensurePackages} = require('./machine')

ensurePackages().then(() => {
  if (process.argv.includes('browser')) ensureBrowser()
  if (process.argv.includes('java')) ensureJava()
})
