import type {User} from '@/api/account'
import {queryClient} from '@/api/cache/queryClient'
import type {Refuel} from '@/api/refuels'
import {type Vehicle, vehiclesApi} from '@/api/vehicles'
import {type Lang, useI18nStore} from '@/i18n'
import {
  kmToDistance,
  litersPerUnit,
  litersToVolume,
  type RegionProfile,
  regionOfVehicle,
} from '@/region'
import {todayStr} from '@/region/day'
import {useAuthStore} from '@/stores/auth'
import {aTalkingCar, callsFor, says} from '../../test/kivo'
import {openDemo} from '../../test/wholeApp'
import {KivoAgent} from './kivo'
import {localDateOffset} from './tools/tarquelApi'

jest.mock('cookie', () => ({}))

const TODAY = new Date()
const COUNTRIES = ['VN', 'US', 'GB', 'JP', 'IN', 'MY']
const ORDERS = 60

/** The same numbers in every run. */
function dice(seed: number) {
  let state = seed
  const next = () => {
    state = (state * 48271) % 2147483647
    return state / 2147483647
  }
  const pick = <One>(...some: readonly One[]) => some[Math.floor(next() * some.length)] as One
  return {next, pick}
}

/** What the sheet says, read back in the vehicle's own units. */
function readBack(sheet: string, type: string, {groupSep, decimalSep}: RegionProfile) {
  const [order = ''] = sheet.split('\n')
  const ngay = /\d{4}-\d\d-\d\d/.exec(order)?.[0]
  const figures: Record<string, number> = {}
  const written = order.replace(type, '').replace(/Shell Q7|\d{4}-\d\d-\d\d/g, '')
  for (const [, number = '', unit = ''] of written.matchAll(/(\d(?:[\d.,]*\d)?) ?([^\s,()]*)/g)) {
    const name =
      {L: 'so_lit', gal: 'so_lit', km: 'odometer', mi: 'odometer'}[unit] ??
      (unit.includes('/') ? 'gia_lit' : 'tong_tien')
    figures[name] = Number(number.replaceAll(groupSep, '').replace(decimalSep, '.'))
  }
  return {
    figures,
    ngay,
    is_full_tank: /đầy bình|full tank|満タン/.test(order),
    cay_xang: /Shell Q7/.exec(order)?.[0],
    ghi_chu: /xe đi tỉnh/.exec(order)?.[0],
    fuel_type: type && order.includes(type) ? type : undefined,
  }
}

it('stores nothing but what the approved sheet says, whatever is ordered', async () => {
  const {owner} = await openDemo(TODAY)
  await useAuthStore.getState().setSession(owner.token, {id: 1} as User)
  for (const country_code of COUNTRIES) await owner.addVehicle({ten: country_code, country_code})
  const {data: list} = await vehiclesApi.list()
  queryClient.setQueryData(['vehicles'], list)
  const vehicles = COUNTRIES.map(code => list.data.find(({ten}) => ten === code) as Vehicle)
  const latest = async (path: string) => (await owner.get(path)).body.data

  const {next, pick} = dice(20260315)
  let stored = 0
  for (let count = 0; count < ORDERS; count++) {
    const vehicle = pick(...vehicles)
    const region = regionOfVehicle(vehicle)
    await useI18nStore.getState().setLang(pick<Lang>('vi', 'en', 'ja'))
    const prices = (await latest(`/fuel-types?vehicle_id=${vehicle.id}`))[0]
    const price = (prices?.gia_hien_tai ?? 1) * litersPerUnit(region.volume) * (0.8 + 0.4 * next())
    const volume = 1 + 10 * next()
    const maybe = (...some: readonly unknown[]) => pick<unknown>(undefined, ...some)
    /** Now and then something that can't be. */
    const mostly = (value: unknown, ...slips: readonly unknown[]) =>
      next() < 0.1 ? pick(...slips) : maybe(value, value)
    const input = {
      so_lit: mostly(volume, 0, -3, 4e6),
      gia_lit: mostly(price.toFixed(2), 0, 3),
      tong_tien: mostly(price * volume, 0, 'abc'),
      odometer: mostly(15_000 + 100 * count, '', '900'),
      ngay: mostly(localDateOffset(40), '28/12', ''),
      is_full_tank: maybe(true, false, 'true', null),
      fuel_type: maybe('RON95-III', 'Diesel'),
      fuel_type_id: maybe(prices?.id, 999),
      cay_xang: maybe('Shell Q7', ' '),
      ghi_chu: maybe('xe đi tỉnh'),
    }
    const path = `/refuels?vehicle=${vehicle.id}`
    const before: Refuel[] = await latest(path)
    let sheet = ''
    const answers = [callsFor(['fuel.create', input]), says('OK')]
    const kivo = new KivoAgent(
      aTalkingCar().vehicleIO,
      () => vehicle.id,
      async (_, summary) => {
        sheet = summary
        return true
      },
      async () => ({data: answers.shift() as ReturnType<typeof says>}),
    )
    await kivo.sendMessage('...')
    const known = new Set(before.map(({id}) => id))
    const added = ((await latest(path)) as Refuel[]).filter(({id}) => !known.has(id))
    expect({input, sheet, added: added.length}).toEqual({input, sheet, added: sheet ? 1 : 0})
    const [refuel] = added
    if (!refuel) continue
    stored++
    const {figures, ...said} = readBack(sheet, refuel.fuel_type ?? '', region)
    const amounts: Record<string, number> = {
      so_lit: litersToVolume(Number(refuel.so_lit), region.volume),
      gia_lit: Number(refuel.gia_lit) * litersPerUnit(region.volume),
      tong_tien: Number(refuel.tong_tien),
      odometer: kmToDistance(refuel.odometer ?? Number.NaN, region.distance),
    }
    for (const [name, written] of Object.entries(figures)) {
      const precision = name === 'odometer' ? 0 : 2
      const stored = amounts[name]
      expect({sheet, name, stored}).toEqual({
        sheet,
        name,
        stored: expect.closeTo(written, precision),
      })
    }
    expect({sheet, hasOdometer: 'odometer' in figures, ...said}).toEqual({
      sheet,
      hasOdometer: refuel.odometer != null,
      ngay: refuel.ngay === todayStr() ? undefined : refuel.ngay,
      is_full_tank: refuel.is_full_tank,
      cay_xang: refuel.cay_xang ?? undefined,
      ghi_chu: refuel.ghi_chu ?? undefined,
      fuel_type: refuel.fuel_type ?? undefined,
    })
  }
  expect(stored).toBeGreaterThan(ORDERS / 5)
})
