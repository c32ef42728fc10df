import type {Backend} from '../backend'
import {missing, wrongField} from '../http/refusal'
import {byId, latitude, longitude, oneOf, record, text} from '../http/schema'
import type {Store} from '../store/store'

type PlaceRow = {
  id: number
  account_id: number
  type: 'home' | 'work' | 'other'
  name: string | null
  addr: string | null
  lat: number
  lng: number
}

const lat = latitude()
const lng = longitude()

export function savedPlaceRoutes({api, store}: Backend) {
  api.get('/saved-places', request => ({
    data: store
      .all<PlaceRow>(
        'select * from saved_places where account_id = ? order by id',
        request.session.account_id,
      )
      .map(placeRecord),
  }))

  const details = {name: text(160), addr: text(500)}
  const newPlace = record({type: oneOf('home', 'work', 'other'), lat, lng}, details)
  api.post('/saved-places', {schema: {body: newPlace}}, (request, reply) => {
    const {type, lat, lng} = request.body
    const {account_id} = request.session
    const place = {lat, lng, ...named(type, request.body)}
    // There is one home and one work place, even if two phones set it.
    const held = store.one<PlaceRow>(
      `select * from saved_places where account_id = ? and type = ? and type <> 'other'`,
      account_id,
      type,
    )
    if (held) store.update('saved_places', held.id, place)
    const id = held?.id ?? store.insert('saved_places', {account_id, type, ...place})
    return reply.code(201).send({data: placeRecord(ownPlace(store, account_id, id))})
  })

  const changed = record({lat, lng}, details)
  api.put('/saved-places/:id', {schema: {params: byId, body: changed}}, request => {
    const {account_id} = request.session
    const {id, type} = ownPlace(store, account_id, request.params.id)
    const {lat, lng} = request.body
    store.update('saved_places', id, {lat, lng, ...named(type, request.body)})
    return {data: placeRecord(ownPlace(store, account_id, id))}
  })

  api.delete('/saved-places/:id', {schema: {params: byId}}, request => {
    const {id} = ownPlace(store, request.session.account_id, request.params.id)
    store.run('delete from saved_places where id = ?', id)
    return {data: null}
  })
}

const placeRecord = ({account_id, ...place}: PlaceRow) => place

function ownPlace(store: Store, account: number, id: number): PlaceRow {
  const sql = 'select * from saved_places where id = ? and account_id = ?'
  const place = store.one<PlaceRow>(sql, id, account)
  if (!place) throw missing()
  return place
}

/** Only the places that are neither home nor work need a name. */
function named(type: PlaceRow['type'], body: {name?: string | null; addr?: string | null}) {
  const addr = body.addr?.trim() || null
  if (type !== 'other') return {name: null, addr}
  const name = body.name?.trim()
  if (name) return {name, addr}
  throw wrongField('name', {
    vi: 'Hãy đặt tên cho địa điểm này.',
    en: 'Please give this place a name.',
    ja: 'この場所に名前を付けてください。',
  })
}
