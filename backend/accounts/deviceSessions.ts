import type {Backend} from '../backend'
import {missing} from '../http/refusal'
import {byId, record} from '../http/schema'
import {deviceFields, endSession, isOnline, type Session} from './sessions'

export function deviceSessionRoutes({api, store, now}: Backend) {
  const sessionsOf = (account: number) =>
    store.all<Session>(
      `select id, account_id, device_id, device_name, platform, last_seen_at
       from sessions where account_id = ? order by last_seen_at desc, id desc`,
      account,
    )

  api.get('/device-sessions', request => ({
    data: sessionsOf(request.session.account_id).map(({account_id, ...session}) => ({
      ...session,
      is_current: session.id === request.session.id,
      is_online: isOnline({account_id, ...session}, now()),
    })),
  }))

  api.delete('/device-sessions/all', request => {
    for (const session of sessionsOf(request.session.account_id)) {
      if (session.id !== request.session.id) endSession(store, session)
    }
    return {data: null}
  })

  api.delete('/device-sessions/:id', {schema: {params: byId}}, request => {
    const own = sessionsOf(request.session.account_id)
    const session = own.find(({id}) => id === request.params.id)
    if (!session) throw missing()
    endSession(store, session)
    return {data: null}
  })

  api.post('/device-sessions/heartbeat', {schema: {body: record(deviceFields)}}, request => {
    const {id, account_id} = request.session
    store.transaction(() => {
      // The same phone may have signed in before under the id that it reports now.
      store.run(
        'delete from sessions where account_id = ? and device_id = ? and id <> ?',
        account_id,
        request.body.device_id,
        id,
      )
      store.update('sessions', id, {...request.body, last_seen_at: now().toISOString()})
    })
    return {data: null}
  })
}
