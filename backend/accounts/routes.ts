import type {Backend} from '../backend'
import {filled, oneOf, record} from '../http/schema'
import {userOf} from './account'
import {endSession} from './sessions'

export function accountRoutes({api, store}: Backend) {
  api.get('/auth/me', request => ({data: userOf(store, request.session.account_id)}))

  api.post('/auth/logout', request => {
    endSession(store, request.session)
    return {data: null}
  })

  const pushToken = record({expo_push_token: filled(), device_id: filled(200)})
  api.post('/auth/push-token', {schema: {body: pushToken}}, request => {
    const token = request.body.expo_push_token
    store.transaction(() => {
      // A phone that changed hands must not get the last account's messages.
      store.run('update sessions set push_token = null where push_token = ?', token)
      store.update('sessions', request.session.id, {push_token: token})
    })
    return {data: null}
  })

  const locale = record({locale: oneOf('vi', 'en', 'ja')})
  api.put('/profile/locale', {schema: {body: locale}}, request => {
    store.update('accounts', request.session.account_id, {locale: request.body.locale})
    return {data: null}
  })

  const units = record(
    {},
    {
      distance_unit: oneOf('km', 'mi'),
      volume_unit: oneOf('L', 'gal_us', 'gal_uk'),
      consumption_unit: oneOf('l_per_100km', 'km_per_l', 'mpg_us', 'mpg_uk'),
    },
  )
  api.put('/profile/units', {schema: {body: units}}, request => {
    store.update('accounts', request.session.account_id, request.body)
    return {data: userOf(store, request.session.account_id)}
  })
}
