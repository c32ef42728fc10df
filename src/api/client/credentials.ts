import {json, text} from '@/platform/stores/shapes'
import {stored} from '@/platform/stores/stored'
import type {User} from '../account'

/** The session as it survives a restart: there is none without both. */
export const storedToken = stored('auth_token', text)
export const storedUser = stored(
  'auth_user',
  json<User>(({id}) => id),
)
