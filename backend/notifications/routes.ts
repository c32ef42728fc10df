import type {Backend} from '../backend'
import {languageOf} from '../http/language'
import {page, pageMeta} from '../http/paging'
import {filled, record} from '../http/schema'
import {currentFacts, type Fact} from './facts'
import {wordFact} from './wording'

/** The app shows only the first page, so it must hold all notices that count as unread. */
const PAGE_SIZE = 50

/**
 * Of a sold vehicle the app still shows the reports, and of a deleted one nothing. Other links would open
 * the next best vehicle.
 */
function leadsSomewhere(fact: Fact, isSold: Map<number, number>) {
  if (!('vehicle' in fact)) return true
  const sold = isSold.get(fact.vehicle.id)
  return sold === 0 || (sold === 1 && fact.kind === 'month')
}

type NoticeRow = {key: string; fact: string; created_at: string; read_at: string | null}

export function notificationRoutes({api, store, now}: Backend) {
  api.get('/notifications', {schema: {querystring: record({}, {page: page()})}}, request => {
    const account = request.session.account_id
    store.transaction(() => {
      const facts = currentFacts(store, account, now())
      for (const {key, fact} of facts) {
        const created_at = now().toISOString()
        store.insertOnce('notices', {
          account_id: account,
          key,
          fact: JSON.stringify(fact),
          created_at,
        })
      }
      // An unread notice of what no longer holds goes. If it stayed as read, the same fact could get no new
      // one when it holds again, such as after a vehicle's rest.
      store.run(
        `delete from notices where account_id = ? and read_at is null
         and (key like 'due-%' or key like 'code-%') and key not in (select value from json_each(?))`,
        account,
        JSON.stringify(facts.map(({key}) => key)),
      )
    })
    const counts = store.one<{total: number; unread: number}>(
      'select count(*) as total, count(*) - count(read_at) as unread from notices where account_id = ?',
      account,
    )
    const {meta, size, offset} = pageMeta(request.query.page, counts?.total ?? 0, PAGE_SIZE)
    const notices = store.all<NoticeRow>(
      `select key, fact, created_at, read_at from notices where account_id = ?
       order by created_at desc, id limit ? offset ?`,
      account,
      size,
      offset,
    )
    const vehicles = new Map(
      store
        .all<{id: number; is_sold: number}>(
          'select id, is_sold from vehicles where account_id = ?',
          account,
        )
        .map(({id, is_sold}) => [id, is_sold]),
    )
    return {
      data: notices.map(({key, fact: stored, created_at, read_at}) => {
        const fact = JSON.parse(stored) as Fact
        const {url, ...worded} = wordFact(fact, languageOf(request))
        return {
          key,
          ...worded,
          url: leadsSomewhere(fact, vehicles) ? url : null,
          read: read_at !== null,
          created_at,
        }
      }),
      meta: {...meta, unread_count: counts?.unread ?? 0},
    }
  })

  api.post('/notifications/read', {schema: {body: record({key: filled()})}}, request => {
    store.run(
      'update notices set read_at = coalesce(read_at, ?) where account_id = ? and key = ?',
      now().toISOString(),
      request.session.account_id,
      request.body.key,
    )
    return {data: null}
  })

  api.post('/notifications/read-all', request => {
    store.run(
      'update notices set read_at = coalesce(read_at, ?) where account_id = ?',
      now().toISOString(),
      request.session.account_id,
    )
    return {data: null}
  })
}
