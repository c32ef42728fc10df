import type {User} from '@/api/account'
import {sessionNumber} from '@/api/session'
import {useAuthStore} from '@/stores/auth'

/** Every open screen shows what the account has become. Answers whether it is still signed in by then. */
export async function updateUser(change: Promise<User>): Promise<boolean> {
  const session = sessionNumber()
  const changed = await change
  if (session !== sessionNumber()) return false
  const {user, setUser} = useAuthStore.getState()
  setUser({...user, ...changed})
  return true
}
