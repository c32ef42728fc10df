import type {AxiosResponse} from 'axios'
import {apiClient, withList} from './client/client'

type Fields = {
  /** The name. */
  ten: string
  /** The phone number. */
  so_dien_thoai: string
}

/** Whom the driver calls after a breakdown. */
export type RescueContact = Fields & {id: string}

type Answer = {data: (Fields & {id: number | string})[]; meta?: {limit?: unknown}}

/** The account's whole list, and how many numbers it may hold where the server says so. */
const contactsIn = ({data: body}: AxiosResponse<Answer>) => ({
  contacts: withList(body).data.map(
    ({id, ten, so_dien_thoai}): RescueContact => ({
      id: String(id),
      ten,
      so_dien_thoai,
    }),
  ),
  limit: typeof body.meta?.limit === 'number' ? body.meta.limit : null,
})

export const rescueContactsApi = {
  list: async () => contactsIn(await apiClient.get<Answer>('/rescue-contacts')),
  replaceAll: async (wanted: readonly Fields[]) => {
    const contacts = wanted.map(({ten, so_dien_thoai}) => ({ten, so_dien_thoai}))
    return contactsIn(await apiClient.put<Answer>('/rescue-contacts', {contacts}))
  },
}
