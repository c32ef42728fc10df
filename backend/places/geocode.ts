import {folded} from '@/data/search'
import {metresBetween, type Point, STREETS} from '@/platform/simulated/drive'
import type {Backend} from '../backend'
import {filled, latitude, longitude, record} from '../http/schema'

type Address = {lat: number; lng: number; address: string}

export function geocodeRoutes({api}: Backend) {
  const search = record({q: filled(200)})
  api.get('/geocode/search', {schema: {querystring: search}}, request => ({
    data: findAddresses(request.query.q).map(({lat, lng: lon, address: display_name}) => ({
      lat,
      lon,
      display_name,
    })),
  }))

  const position = record({lat: latitude(), lng: longitude()})
  api.get('/geocode/reverse', {schema: {querystring: position}}, request => ({
    data: {address: addressAt([request.query.lat, request.query.lng])},
  }))
}

const HOUSE_METRES = 10
const NEAR_METRES = 500
const MOST_FOUND = 8

/** Well-known places. All other addresses are houses on the streets of the simulated drives. */
const landmarks: [address: string, lat: number, lng: number][] = [
  ['Chợ Bến Thành, Quận 1, TP. Hồ Chí Minh', 10.7725, 106.698],
  ['Nhà thờ Đức Bà, Quận 1, TP. Hồ Chí Minh', 10.7798, 106.699],
  ['Sân bay Tân Sơn Nhất, Tân Bình, TP. Hồ Chí Minh', 10.8188, 106.6519],
  ['Bến xe Miền Đông, TP. Hồ Chí Minh', 10.8145, 106.7107],
  ['Landmark 81, Bình Thạnh, TP. Hồ Chí Minh', 10.795, 106.7218],
  ['Hồ Hoàn Kiếm, Hà Nội', 21.0285, 105.8542],
  ['Lăng Chủ tịch Hồ Chí Minh, Ba Đình, Hà Nội', 21.0368, 105.8346],
  ['Sân bay Nội Bài, Sóc Sơn, Hà Nội', 21.2187, 105.8042],
  ['Cầu Rồng, Đà Nẵng', 16.0611, 108.2277],
  ['Bến Ninh Kiều, Cần Thơ', 10.0332, 105.788],
]

const houses = STREETS.flatMap(({name, points}) => {
  const numbered: Address[] = []
  points.slice(1).forEach((to, corner) => {
    const from = points[corner] as Point
    const count = Math.floor(metresBetween(from, to) / HOUSE_METRES)
    for (let house = 0; house < count; house++) {
      const [lat, lng] = [0, 1].map(axis => {
        const [start, end] = [from[axis] ?? 0, to[axis] ?? 0]
        return Number((start + ((end - start) * house) / count).toFixed(6))
      }) as [number, number]
      const address = `${numbered.length + 1} ${name}, TP. Hồ Chí Minh`
      numbered.push({lat, lng, address})
    }
  })
  return numbered
})

const addresses = [...landmarks.map(([address, lat, lng]) => ({lat, lng, address})), ...houses]
const searchable = addresses.map(one => ({...one, words: folded(one.address).split(/[\s,.]+/)}))

/** The nearest known address, if one is near. */
function addressAt(place: Point): string | undefined {
  let [nearest, metres]: [string | undefined, number] = [undefined, NEAR_METRES]
  for (const {lat, lng, address} of addresses) {
    const away = metresBetween(place, [lat, lng])
    if (away < metres) [nearest, metres] = [address, away]
  }
  return nearest
}

/** Addresses with all typed words, the last letters of which may be missing: "12 le lo" finds "12 Lê Lợi". */
export function findAddresses(typed: string): Address[] {
  const wanted = folded(typed)
    .split(/[\s,.]+/)
    .filter(Boolean)
  const hasWord = (words: string[], word: string) =>
    words.some(one => (/^\d+$/.test(word) ? one === word : one.startsWith(word)))
  return searchable
    .filter(({words}) => wanted.every(word => hasWord(words, word)))
    .slice(0, MOST_FOUND)
    .map(({words, ...address}) => address)
}
