import {placesAround} from './nearby'

it('keeps places where they are while one drives on, nearest first', () => {
  const here = placesAround('fuel', [10.7715, 106.6983], 2)
  const ahead = placesAround('fuel', [10.7765, 106.7013], 2)
  expect(here.length).toBeGreaterThan(5)
  const distances = here.map(({dist}) => dist)
  expect(distances).toEqual([...distances].sort((one, other) => one - other))
  const spots = (places: typeof here) => places.map(({lat, lng}) => `${lat} ${lng}`)
  const both = spots(here).filter(spot => spots(ahead).includes(spot))
  expect(both.length).toBeGreaterThan(here.length / 2)
})
