import {derived} from './derived'
import {openStore} from './open'

/** Two vehicles with a refuel of 10 litres each, and how often somebody worked out what they took. */
function aStore() {
  const store = openStore(':memory:')
  const at = '2026-03-15'
  const account_id = store.insert('accounts', {name: 'An', created_at: at})
  const [one = 0, other = 0] = ['Vios', 'Wave'].map(ten => {
    const vehicle_id = store.insert('vehicles', {
      account_id,
      ten,
      country_code: 'VN',
      created_at: at,
    })
    store.insert('refuels', {vehicle_id, so_lit: 10, ngay: at, entered_at: at})
    return vehicle_id
  })
  const work = jest.fn(
    (vehicle: number) =>
      store.one<{litres: number}>(
        'select total(so_lit) as litres from refuels where vehicle_id = ?',
        vehicle,
      )?.litres,
  )
  const litresOf = derived((_, vehicle) => work(vehicle))
  return {store, one, other, work, litres: (vehicle: number) => litresOf(store, vehicle)}
}

it('works something out again only for the vehicle whose records have changed', () => {
  const {store, one, other, work, litres} = aStore()
  expect([litres(one), litres(other), litres(one)]).toEqual([10, 10, 10])
  expect(work).toHaveBeenCalledTimes(2)
  store.run('update refuels set so_lit = 12 where vehicle_id = ?', one)
  expect([litres(one), litres(other)]).toEqual([12, 10])
  expect(work).toHaveBeenCalledTimes(3)
})

it('knows of records that move to another vehicle, or go with their owner', () => {
  const {store, one, other, litres} = aStore()
  expect([litres(one), litres(other)]).toEqual([10, 10])
  store.run('update refuels set vehicle_id = ?', other)
  expect([litres(one), litres(other)]).toEqual([0, 20])
  store.run('delete from accounts')
  expect([litres(one), litres(other)]).toEqual([0, 0])
})

it('forgets what it worked out from a write that was taken back', () => {
  const {store, one, litres} = aStore()
  const write = (so_lit: number, isKept: boolean) =>
    store.transaction(() => {
      store.run('update refuels set so_lit = ?', so_lit)
      expect(litres(one)).toBe(so_lit)
      if (!isKept) throw new Error('taken back')
    })
  expect(() => write(20, false)).toThrow('taken back')
  expect(litres(one)).toBe(10)
  write(30, true)
  expect(litres(one)).toBe(30)
})
