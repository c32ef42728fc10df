import type {Market} from '@/region'
import {apiClient, unwrap} from './client/client'
import {deviceMeta, getDeviceId} from './client/device'

/** The account, kept whole as the server sends it. */
export type User = {
  id: number
  name: string
  email: string
  avatar?: string | null
  phone?: string | null
  /** House and street. */
  dia_chi?: string | null
  /** The province. */
  tinh?: string | null
  /** The ward. */
  phuong_xa?: string | null
  /** The country. */
  quoc_gia?: string | null
  market?: Market | null
  locale?: string | null
  has_connected_obd?: boolean
  can_export_obd_log?: boolean
  has_google?: boolean
  has_apple?: boolean
}

export type ProfileFields = Partial<
  Pick<User, 'name' | 'phone' | 'quoc_gia' | 'dia_chi' | 'tinh' | 'phuong_xa'>
>

/** The account as it is after a change, from the change's answer. */
const userIn = async (answer: Promise<{data: {data: User} | User}>): Promise<User> =>
  unwrap<User>((await answer).data)

async function signIn(provider: 'google' | 'apple', identity: object): Promise<string> {
  const {data} = await apiClient.post<{data: {token: string}}>(`/auth/${provider}`, {
    ...identity,
    ...(await deviceMeta()),
  })
  return unwrap<{token: string}>(data).token
}

export const authApi = {
  /** Both answer the token of the new session. */
  loginWithGoogle: (id_token: string) => signIn('google', {id_token}),
  loginWithApple: (identity_token: string, full_name?: string) =>
    signIn('apple', {identity_token, full_name}),
  linkGoogle: (id_token: string) => userIn(apiClient.post('/auth/google/link', {id_token})),
  unlinkGoogle: () => userIn(apiClient.post('/auth/google/unlink')),
  linkApple: (identity_token: string) =>
    userIn(apiClient.post('/auth/apple/link', {identity_token})),
  unlinkApple: () => userIn(apiClient.post('/auth/apple/unlink')),
  me: async (token?: string) => {
    const {data} = await apiClient.get<{data: User} | User>('/auth/me', {token})
    return unwrap<User>(data)
  },
  logout: (token: string) => apiClient.post('/auth/logout', undefined, {token}),
  pushToken: async (expo_push_token: string) =>
    apiClient.post('/auth/push-token', {expo_push_token, device_id: await getDeviceId()}),
}

export const profileApi = {
  update: (fields: ProfileFields) => userIn(apiClient.put('/profile', fields)),
  setLocale: (locale: string) => apiClient.put('/profile/locale', {locale}),
  deleteAccount: (confirm_email: string) => apiClient.delete('/profile', {data: {confirm_email}}),
}
