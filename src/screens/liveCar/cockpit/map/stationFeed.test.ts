import {answering, late, ok} from '../../../../../test/server'
import {createStationFeed} from './stationFeed'

const server = answering(() => ({
  'get /refuels/nearby-stations': ok({stations: [{name: 'Petrol', lat: 10, lng: 106}]}),
  'get /refuels/nearby-charging': ok({stations: [{name: 'Charger', lat: 10, lng: 106}]}),
}))
const HERE = {lat: 10, lng: 106}
/** So many metres north. */
const away = (metres: number) => ({...HERE, lat: HERE.lat + metres / 111_195})
const petrol = {vehicleId: 1, isElectric: false}

let shown: string[] = []
const feed = () => createStationFeed(stations => (shown = stations.map(({name}) => name)))
const settle = () => jest.advanceTimersByTimeAsync(10)

beforeEach(() => {
  shown = []
  jest.useFakeTimers()
})
afterEach(() => jest.useRealTimers())

it('asks anew only after 800 m or two minutes', async () => {
  const {look} = feed()
  look(HERE, petrol)
  await settle()
  expect(shown).toEqual(['Petrol'])
  jest.advanceTimersByTime(119_000)
  look(away(799), petrol)
  expect(server.asked('get')).toHaveLength(1)
  look(away(801), petrol)
  await settle()
  jest.advanceTimersByTime(120_000)
  look(away(801), petrol)
  await settle()
  expect(server.asked('get')).toHaveLength(3)
})

it('shows no petrol to an electric car, however late the answer comes', async () => {
  const {answer, give} = late()
  server.answer({'get /refuels/nearby-stations': answer})
  const {look} = feed()
  look(HERE, petrol)
  look(HERE, {vehicleId: 2, isElectric: true})
  await settle()
  give(ok({stations: [{name: 'Petrol', lat: 10, lng: 106}]}))
  await settle()
  expect(shown).toEqual(['Charger'])
})

it('keeps what it shows where no stations are known', async () => {
  const {look} = feed()
  look(HERE, petrol)
  await settle()
  server.answer({'get /refuels/nearby-stations': ok({supported: false})})
  look(away(5000), petrol)
  await settle()
  expect(shown).toEqual(['Petrol'])
})
