import {nextMilestone} from './milestone'

const at = (current: number | null, services: {key: string; odometer: number}[] = []) =>
  nextMilestone({kind: 'car', current, services, tracked: new Set(['air_filter'])}, new Map())

it('shows what falls due at the next round figure, from 2,000 km before it', () => {
  expect(at(7999)).toBeUndefined()
  expect(at(null)).toBeUndefined()
  expect(at(8000)).toMatchObject({checkpoint: 10_000, remaining_km: 2000})
  expect(at(10_000)).toBeUndefined()
  const items = at(19_100, [
    {key: 'engine_oil', odometer: 15_200},
    {key: 'oil_filter', odometer: 10_000},
  ])?.items.map(({key, done, tracked}) => [key, done, tracked])
  expect(items).toEqual([
    ['engine_oil', true, false],
    ['oil_filter', false, false],
    ['air_filter', false, true],
    ['tyre_rotation', false, false],
    ['wheel_alignment', false, false],
    ['brake_pads', false, false],
  ])
})
