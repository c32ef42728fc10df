import {authApi, type User} from '@/api/account'
import {sessionNumber} from '@/api/client/session'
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

/** Another phone may have changed the account, and the form of this one saves all that it knows. */
export async function refreshUser(): Promise<void> {
  const known = useAuthStore.getState().user
  const stored = await authApi.me()
  const {user, setUser} = useAuthStore.getState()
  // What was changed here meanwhile is newer.
  if (user === known) setUser({...known, ...stored})
}
