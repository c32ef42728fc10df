import {dropPicture} from '../pictures/pictures'
import type {Store} from '../store/store'

/** Deletes the account with all of its records, and the notices that name its vehicles to others. */
export function deleteAccount(store: Store, id: number) {
  store.transaction(() => {
    const pictures = store.all<{name: string}>(
      `select picture as name from vehicles where account_id = ?1 and picture is not null
       union select receipt from services join vehicles on vehicles.id = vehicle_id
       where account_id = ?1 and receipt is not null`,
      id,
    )
    store.run(
      `delete from notices where key in (
         select 'asked-' || transfer_requests.id from transfer_requests
         join vehicles on vehicles.id = requester_vehicle_id where account_id = ?)`,
      id,
    )
    store.run('delete from accounts where id = ?', id)
    for (const {name} of pictures) dropPicture(store, name)
  })
}
