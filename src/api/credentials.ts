import {secure} from '@/platform/stores'

const TOKEN_KEY = 'auth_token'
const USER_KEY = 'auth_user'

/** The session as it survives a restart. */
export const storage = {
  getToken: () => secure.get(TOKEN_KEY),
  setToken: (token: string) => secure.set(TOKEN_KEY, token),
  deleteToken: () => secure.remove(TOKEN_KEY),
  getUser: () => secure.get(USER_KEY),
  setUser: (text: string) => secure.set(USER_KEY, text),
  deleteUser: () => secure.remove(USER_KEY),
}

/**
 * Writes both entries anew, since only a new entry takes the store's current protection. Stops as soon
 * as the session is no longer the one that they hold.
 */
export async function renewCredentials(
  token: string,
  userText: string,
  stillHeld: () => boolean,
): Promise<void> {
  const steps = [
    () => storage.deleteToken(),
    () => storage.setToken(token),
    () => storage.deleteUser(),
    () => storage.setUser(userText),
  ]
  for (const step of steps) {
    if (!stillHeld()) return
    await step()
  }
}
