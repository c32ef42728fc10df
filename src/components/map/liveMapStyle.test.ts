import {MAP_STYLE_URL} from '@/api/client/addresses'
import type {MapStyle} from '@/platform/vectorMap/types'
import {answering, late, ok} from '../../../test/server'
import {loadLiveMapStyle, restyle} from './liveMapStyle'

const STYLE = 'get /styles/dark'
const server = answering()

const style: MapStyle = {
  version: 8,
  sources: {},
  layers: [
    {
      id: 'water',
      type: 'fill',
      source: 'tiles',
      paint: {'fill-color': '#000', 'fill-opacity': 0.5},
    },
    {id: 'building', type: 'fill', source: 'tiles', 'source-layer': 'building'},
    {id: 'road_label', type: 'symbol', source: 'tiles', layout: {'text-field': '{name}'}},
    {
      id: 'place_town',
      type: 'symbol',
      source: 'tiles',
      layout: {'text-field': '{town}', 'text-transform': 'uppercase'},
    },
  ],
}

it('colours a style anew, raises its buildings and names streets in Vietnamese first', () => {
  const [water, building, raised, street, town] = restyle(style, 'light').layers
  expect(water?.paint).toEqual({'fill-color': '#BBD3E8', 'fill-opacity': 0.5})
  expect(building?.type).toBe('fill')
  expect(raised).toMatchObject({id: 'building-3d', source: 'tiles', 'source-layer': 'building'})
  expect(street).toMatchObject({
    paint: {'text-color': '#3F3A31'},
    layout: {'text-field': ['coalesce', ['get', 'name:vi'], ['get', 'name']]},
  })
  expect(town).toMatchObject({
    paint: {'text-color': '#5A5548', 'text-halo-color': '#F3F1EC'},
    layout: {'text-field': '{town}', 'text-transform': 'none'},
  })
})

it('gives the plain style when none comes in time, and asks again the next time, once for all maps', async () => {
  jest.useFakeTimers()
  server.answer({[STYLE]: late().answer})
  const waiting = loadLiveMapStyle('dark')
  await jest.advanceTimersByTimeAsync(15_000)
  expect(await waiting).toBe(MAP_STYLE_URL)
  jest.useRealTimers()

  server.answer({[STYLE]: ok(style)})
  const loaded = await Promise.all([loadLiveMapStyle('dark'), loadLiveMapStyle('dark')])
  expect(loaded[0]).toEqual(restyle(style, 'dark'))
  expect(loaded[1]).toBe(loaded[0])
  expect(server.asked(STYLE)).toHaveLength(2)
})
