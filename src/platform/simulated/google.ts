import type {Google} from '../google/types'
import type {Operations} from './operations'
import type {System} from './system'

const accounts = ['demo@example.com', 'second@example.com']

/** Signs in with made-up accounts, which only the local backend accepts. */
export const createGoogle = (operations: Operations, system: System): Google => ({
  completePending: () => operations.runSync('google.completePending', [], () => {}),
  configure: clientId => operations.runSync('google.configure', [clientId], () => {}),
  signIn: () =>
    operations.run('google.signIn', [], async () => {
      const email = await system.ask({
        title: 'Choose an account',
        message: 'Made-up accounts of the simulated phone.',
        choices: accounts.map(account => ({label: account, value: account})),
        input: {label: 'Another e-mail address', type: 'email'},
      })
      return email ? {idToken: `local:${email}`} : 'cancelled'
    }),
})
