import {storage} from '@/api/credentials'
import {useAuthStore} from '@/stores/auth'

/** Whose phone this is, also where the recorder runs without a screen; null when nobody is signed in. */
export async function signedInAccount(): Promise<string | null> {
  const {user} = useAuthStore.getState()
  if (user) return String(user.id)
  const [token, stored] = [await storage.getToken(), await storage.getUser()]
  return token && stored ? String(JSON.parse(stored).id) : null
}
