import type {User} from '@/api/account'
import {recordsForgotten, sessionBegins} from '@/api/client/session'
import {forget} from '@/platform/stores/stored'
import {useAuthStore} from '@/stores/auth'
import {restoreSession} from '@/stores/restore'

/** Signs an account in on a phone with empty upload queues. */
export async function beginSession(id = 1): Promise<void> {
  await restoreSession()
  recordsForgotten()
  await forget('upload')
  sessionBegins(id)
  useAuthStore.setState({user: {id} as User, token: `t${id}`})
}
