import type {User} from '@/api/account'
import {sessionNumber} from '@/api/session'
import {useAuthStore} from '@/stores/auth'

/** Every open screen shows what the account has become, unless somebody else is signed in by then. */
export async function updateUser(change: Promise<User>): Promise<void> {
  const session = sessionNumber()
  const changed = await change
  if (session !== sessionNumber()) return
  const {user, setUser} = useAuthStore.getState()
  setUser({...user, ...changed})
}
