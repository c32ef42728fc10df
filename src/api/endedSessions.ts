import {json} from '@/platform/stores/shapes'
import {stored} from '@/platform/stores/stored'
import {authApi} from './account'
import {statusOf} from './client/client'

/**
 * The tokens of sessions that have ended on this phone while the server may still take them for open: it
 * would go on sending their notices here. They open an account, so they lie where the session's own lies.
 */
const untold = stored('auth_ended_tokens', json<string[]>(Array.isArray))
const MOST = 10

const underWay = new Set<string>()

export const noteEndedSession = (token: string): Promise<void> =>
  untold.change(tokens => [...(tokens ?? []), token].slice(-MOST))

/** Whether its user has signed out, though the app was killed before the phone had forgotten the session. */
export const hasEnded = async (token: string): Promise<boolean> =>
  (await untold.get())?.includes(token) ?? false

/** Tells the server of each; whoever is signed in by now has nothing to do with it. Never rejects. */
export async function tellEndedSessions(): Promise<void> {
  const tokens = await untold.getOr<string[]>([])
  await Promise.all(tokens.filter(token => !underWay.has(token)).map(tell))
}

async function tell(token: string): Promise<void> {
  underWay.add(token)
  try {
    await authApi.logout(token).catch(error => {
      // The server knows already.
      if (statusOf(error) !== 401) throw error
    })
    await untold.change(tokens => {
      const others = tokens?.filter(other => other !== token) ?? []
      return others.length ? others : null
    })
  } catch {
    // The next occasion tries again.
  } finally {
    underWay.delete(token)
  }
}
