import {DAY_MS, HOUR_MS} from '@/data/durations'
import {weatherAt} from './weather'

const HCMC: [number, number] = [10.78, 106.7]
const hours = Array.from({length: 365 * 24}, (_, hour) => new Date(Date.UTC(2026, 0, 1, hour)))

it('makes a sky that is believable all year, and the same for everybody there', () => {
  const year = hours.map(now => weatherAt(HCMC, now, 'en'))
  const temperatures = year.map(({temp}) => temp)
  expect(Math.min(...temperatures)).toBeGreaterThan(15)
  expect(Math.max(...temperatures)).toBeLessThan(40)
  const rainy = year.filter(({rain}) => rain).length / year.length
  expect(rainy).toBeGreaterThan(0.1)
  expect(rainy).toBeLessThan(0.4)
  const now = new Date('2026-07-15T05:00:00Z')
  expect(weatherAt([10.781, 106.702], now, 'en')).toEqual(weatherAt(HCMC, now, 'en'))
})

it('is warmer by day than by night, and in summer than in winter', () => {
  const mean = (place: [number, number], from: string, step: number) => {
    const moments = Array.from({length: 30}, (_, day) => Date.parse(from) + day * step)
    const sum = moments.reduce((total, at) => total + weatherAt(place, new Date(at), 'vi').temp, 0)
    return sum / moments.length
  }
  const TOKYO: [number, number] = [35.7, 139.7]
  expect(mean(HCMC, '2026-03-01T07:00:00Z', DAY_MS)).toBeGreaterThan(
    mean(HCMC, '2026-03-01T19:00:00Z', DAY_MS) + 3,
  )
  expect(mean(TOKYO, '2026-07-10T00:00:00Z', HOUR_MS)).toBeGreaterThan(
    mean(TOKYO, '2026-01-10T00:00:00Z', HOUR_MS) + 10,
  )
})
