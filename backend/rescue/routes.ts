import type {Backend} from '../backend'
import {filled, list, record} from '../http/schema'

const MOST_NUMBERS = 6

/** The numbers that a driver calls after a breakdown, in the driver's own order. */
export function rescueRoutes({api, store}: Backend) {
  const answer = (account_id: number) => ({
    data: store.all(
      'select id, ten, so_dien_thoai from rescue_contacts where account_id = ? order by id',
      account_id,
    ),
    meta: {limit: MOST_NUMBERS},
  })

  api.get('/rescue-contacts', request => answer(request.session.account_id))

  const contact = record({ten: filled(60), so_dien_thoai: filled(20)})
  const whole = record({contacts: list(contact, {maxItems: MOST_NUMBERS})})
  api.put('/rescue-contacts', {schema: {body: whole}}, request => {
    const {account_id} = request.session
    store.transaction(() => {
      store.run('delete from rescue_contacts where account_id = ?', account_id)
      for (const {ten, so_dien_thoai} of request.body.contacts) {
        store.insert('rescue_contacts', {account_id, ten, so_dien_thoai})
      }
    })
    return answer(account_id)
  })
}
