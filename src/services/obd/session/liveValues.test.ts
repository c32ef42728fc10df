import type {LiveSnapshot} from '../elm327'
import type {FuelEconomySnapshot} from './fuelEconomy'
import {clearLiveValues, liveSubscriptions, useLiveValues} from './liveValues'

const aReading = () => ({rpm: 800}) as LiveSnapshot
const publish = useLiveValues.setState

it('tells each value once, whatever other listeners do, and nothing of its end', () => {
  const heard: unknown[] = []
  const {onSnapshot, onFuelEconomy, onDtcFound} = liveSubscriptions
  const offs = [
    onSnapshot(() => {
      throw new Error('A broken listener')
    }),
    onSnapshot(() => publish({slow: null})),
    onSnapshot(({rpm}) => heard.push(rpm)),
    onFuelEconomy(economy => heard.push(economy?.source)),
    onDtcFound(codes => heard.push(codes.length)),
  ]
  publish({regular: aReading(), fuelEconomy: null})
  publish({fuelEconomy: {source: 'maf'} as FuelEconomySnapshot})
  const confirmed = [{code: 'P0301', description: null}]
  for (const found of [{confirmed}, {pending: []}, {confirmed}]) publish({found})
  clearLiveValues()
  expect(heard.splice(0)).toEqual([800, 'maf', 1])
  publish({regular: aReading()})
  expect(heard).toEqual([800, undefined])
  for (const off of offs) off()
})
