import type {Backend} from '../backend'
import {fuelTypesIn} from '../fuel/types'
import {wrongField} from '../http/refusal'
import {id, latitude, longitude, oneOf, record, text} from '../http/schema'
import {keepPicture} from '../pictures/pictures'
import {marketFor} from '../vehicles/market'
import {ownVehicle} from '../vehicles/queries'
import {placesAround} from './nearby'

const fuelBrands = ['Petrolimex', 'PVOIL', 'Saigon Petro', 'Comeco', 'MIPEC']

/** The kW of the chargers that each brand runs. */
const chargers = {VinFast: [11, 30, 60, 150, 250], BYD: [7, 60, 120]}

const garages = {
  oto: {name: 'Gara ô tô', abroad: 'Car garage'},
  xe_may: {name: 'Sửa xe máy', abroad: 'Motorbike repair'},
  rua_xe: {name: 'Rửa xe', abroad: 'Car wash'},
  lop_xe: {name: 'Lốp xe', abroad: 'Tire shop'},
}
type GarageKind = keyof typeof garages
const owners = ['Minh Phát', 'Thành Công', 'Hoàng Long', 'Sài Gòn', 'Bảo An', 'Đại Lợi']

export function placeRoutes({api, store, now}: Backend) {
  const position = {lat: latitude(), lon: longitude()}
  const around = record(position, {vehicle: id()})

  api.get('/refuels/nearby-stations', {schema: {querystring: around}}, request => {
    const {lat, lon, vehicle} = request.query
    const market = marketFor(store, request.session.account_id, vehicle)
    if (!market.features.nearby_fuel_stations) return {supported: false, stations: []}
    const sold = fuelTypesIn(market.code).filter(fuel => fuel.kich_hoat)
    const stations = placesAround('fuel', [lat, lon], 2).map(({random, ...place}) => ({
      name: `${market.code === 'VN' ? random.pick(fuelBrands) : 'Fuel station'} ${random.whole(1, 99)}`,
      ...place,
      fuel_types: sold.filter(() => random.chance(0.75)).map(({ten}) => ten),
    }))
    return {supported: true, stations}
  })

  api.get('/refuels/nearby-charging', {schema: {querystring: around}}, request => {
    const {lat, lon, vehicle} = request.query
    const account = request.session.account_id
    const market = marketFor(store, account, vehicle)
    if (!market.features.nearby_charging) return {supported: false, stations: []}
    const of = (brand: keyof typeof chargers) =>
      placesAround(`charging ${brand}`, [lat, lon], 1).map(({random, ...place}) => ({
        name: `${brand} ${random.whole(1, 99)}`,
        ...place,
        fuel_types: [],
        power: random.pick(chargers[brand]),
      }))
    const groups = {VinFast: of('VinFast'), BYD: of('BYD')}
    const stations = Object.values(groups)
      .flat()
      .sort((one, other) => one.dist - other.dist)
    if (market.code !== 'VN') return {supported: true, stations}
    const make = vehicle && ownVehicle(store, account, vehicle).make
    return {supported: true, stations, groups, default_hang: make === 'BYD' ? 'BYD' : 'VinFast'}
  })

  const kinds = Object.keys(garages) as GarageKind[]
  const garagesAround = record(position, {vehicle: id(), loai: oneOf(...kinds)})
  api.get('/garages/nearby', {schema: {querystring: garagesAround}}, request => {
    const {lat, lon, vehicle, loai} = request.query
    const market = marketFor(store, request.session.account_id, vehicle)
    if (!market.features.nearby_garages) return {supported: false, garages: []}
    const of = (kind: GarageKind) =>
      placesAround(`garage ${kind}`, [lat, lon], 1).map(({random, lng, ...place}) => ({
        name: `${market.code === 'VN' ? garages[kind].name : garages[kind].abroad} ${random.pick(owners)}`,
        ...place,
        lon: lng,
        phone: random.chance(0.8)
          ? `028 3${random.whole(800, 999)} ${random.whole(1000, 9999)}`
          : null,
      }))
    const found = (loai ? [loai] : kinds).flatMap(of)
    return {supported: true, garages: found.sort((one, other) => one.dist - other.dist)}
  })

  api.get('/dang-kiem/nearby', {schema: {querystring: record(position)}}, request => {
    const {lat, lon} = request.query
    const market = marketFor(store, request.session.account_id, undefined)
    if (!market.features.dang_kiem_centers) return {supported: false, centers: []}
    const centers = placesAround('inspection', [lat, lon], 1).map(({random, lng, ...place}) => ({
      name: `Trung tâm đăng kiểm 50-${String(random.whole(1, 19)).padStart(2, '0')}V`,
      ...place,
      lon: lng,
      phone: `028 3${random.whole(800, 999)} ${random.whole(1000, 9999)}`,
    }))
    return {supported: true, centers}
  })

  const station = record({lat: position.lat, lng: position.lon}, {name: text(160)})
  api.post('/stations/suggest', {schema: {body: station}}, (request, reply) => {
    const photo = keepPicture(store, request, 'photo')
    if (!photo) throw wrongField('photo', photoMissing)
    const {lat, lng, name} = request.body
    const suggestion = {lat, lng, name: name?.trim() || null}
    store.insert('station_suggestions', {...suggestion, photo, suggested_at: now().toISOString()})
    return reply.code(201).send({data: suggestion})
  })
}

const photoMissing = {
  vi: 'Hãy gửi kèm một ảnh của trạm.',
  en: 'Please send a photo of the station.',
  ja: 'スタンドの写真を添えてください。',
}
