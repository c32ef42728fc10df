import {create} from 'zustand'
import {authApi, profileApi, sendDeviceHeartbeat, type User} from '@/api/account'
import {renewCredentials, storage} from '@/api/credentials'
import {clearServerCache} from '@/api/queryClient'
import {sessionBegins, sessionEnded, sessionEnds} from '@/api/session'
import {isLang, useI18nStore} from '@/i18n'

type AuthState = {
  user: User | null
  token: string | null
  /** True until the stored sign-in has been read. */
  isLoading: boolean
  isLoggingOut: boolean
  initialize(): Promise<void>
  setSession(token: string, user: User): Promise<void>
  /** In memory only; the copy on the phone follows at the next start. */
  setUser(user: User): void
  logout(): Promise<void>
}

type SessionHooks = {
  /** Runs after each sign-in, not after a restored one. */
  onSignedIn(): void
  /** All that a logout wipes, in order. Each step drops its own failure. */
  logoutSteps: readonly (() => unknown)[]
}

let hooks: SessionHooks = {onSignedIn: () => {}, logoutSteps: []}

/** The layers above hand in what starts and ends with a session. */
export function connectSession(given: SessionHooks): void {
  hooks = given
}

/** What changes the stored session at the moment: its rewrite, a sign-in, a logout. */
let renewing: Promise<void> = Promise.resolve()
let storing = false
let ending: Promise<void> = Promise.resolve()

export const useAuthStore = create<AuthState>((set, get) => ({
  user: null,
  token: null,
  isLoading: true,
  isLoggingOut: false,

  async initialize() {
    set({isLoading: true})
    const stored = await readStoredSession().catch(() => null)
    if (!stored) {
      set({isLoading: false})
      return
    }
    const {token, userText, user} = stored
    const stillHeld = () => get().token === token && !get().isLoggingOut
    set({token, user, isLoading: false})
    renewing = renewCredentials(token, userText, stillHeld).catch(() => {})
    sendDeviceHeartbeat()

    const fresh = await authApi.me(token).catch(() => null)
    if (!fresh || !stillHeld()) return
    set({user: fresh})
    await renewing
    if (!stillHeld()) return
    storage.setUser(JSON.stringify(fresh)).catch(() => {})
    await adoptAccountLocale(fresh)
  },

  async setSession(token, user) {
    storing = true
    try {
      await ending
      await storage.setToken(token)
      await storage.setUser(JSON.stringify(user))
    } finally {
      storing = false
    }
    sessionBegins()
    clearServerCache().catch(() => {})
    set({token, user, isLoading: false})
    hooks.onSignedIn()
  },

  setUser: user => set({user}),

  async logout() {
    // A late refusal of the last session must not end the one that begins.
    if (get().isLoggingOut || storing) return
    ending = endSession()
    await ending
  },
}))

async function endSession(): Promise<void> {
  const {token} = useAuthStore.getState()
  useAuthStore.setState({isLoggingOut: true})
  sessionEnds()
  if (token) await authApi.logout().catch(() => {})
  // A rewrite that finished later would sign the user in again at the next start.
  await renewing
  for (const step of hooks.logoutSteps) {
    try {
      await step()
    } catch (error) {
      console.warn('[logout] a step failed:', error instanceof Error ? error.message : error)
    }
  }
  sessionEnded()
  useAuthStore.setState({user: null, token: null, isLoggingOut: false})
}

async function readStoredSession() {
  const token = await storage.getToken()
  const userText = await storage.getUser()
  return token && userText ? {token, userText, user: JSON.parse(userText) as User} : null
}

/** A language chosen here goes to the account; without one, the account's language comes here. */
export async function adoptAccountLocale(user: User): Promise<void> {
  const {lang, localePendingPush, setLang, setLocalePendingPush} = useI18nStore.getState()
  if (localePendingPush) {
    try {
      await profileApi.setLocale(lang)
    } catch {
      return
    }
    // Chosen anew meanwhile, it still has to reach the account.
    if (useI18nStore.getState().lang === lang) await setLocalePendingPush(false)
  } else if (isLang(user.locale) && user.locale !== lang) {
    await setLang(user.locale).catch(() => {})
  }
}
