import {marketOf} from '../markets/markets'
import {carStateOf} from './carState'
import type {Facts} from './facts'
import type {Measured} from './measured'
import {organsOf} from './organs'

const name = {vi: 'Thay nhớt', en: 'Engine oil change', ja: 'エンジンオイル交換'}
const healthy: Measured = {
  charging: {lowest: 13.7, highest: 14.4},
  highestCoolant: 91,
  coolantAfterTenMinutes: 88,
  faults: [],
}
const using = (excess: number, isOfficial = true) => ({
  consumption: {recent: 7 * (1 + excess), usual: 7, excess, isOfficial},
})
const facts: Facts = {
  maintenance: [{name, category: 'oil', status: 'ok'}],
  papers: [],
  unconfirmed: [],
  car: carStateOf([], [{mil_on: false}]),
  measured: healthy,
  kind: 'car',
  ...using(0),
  spending: {lately: 1_000_000, usually: 900_000},
}
const organ = (key: string, differences: Partial<Facts> = {}, country = 'VN') =>
  organsOf({...facts, ...differences}, marketOf(country), 'en').find(one => one.key === key)
const measured = (differences: Partial<Measured>) => ({measured: {...healthy, ...differences}})
const found = (rule: string, urgency: 'urgent' | 'warn' = 'warn') =>
  measured({faults: [{rule, urgency, day: '2026-03-12'}]})

it.each<[string, string | undefined, Partial<Facts>]>([
  ['oil', 'ok', {}],
  ['oil', 'urgent', {maintenance: [{name, category: 'oil', status: 'toi_han'}]}],
  ['oil', 'info', {maintenance: []}],
  ['oil', undefined, {maintenance: [], kind: 'electric'}],
  ['filters', 'info', {maintenance: []}],
  ['filters', undefined, {maintenance: [], kind: 'electricMotorbike'}],
  ['engine', 'ok', {}],
  ['engine', undefined, {car: null}],
  ['engine', 'warn', {car: carStateOf([{code: 'P0420'}], [])}],
  ['battery', 'ok', {}],
  ['battery', 'warn', found('charging-voltage-low')],
  ['battery', 'urgent', found('charging-voltage-critical-low', 'urgent')],
  ['battery', 'urgent', found('charging-voltage-high', 'urgent')],
  ['battery', undefined, measured({charging: null})],
  ['battery', 'ok', measured({charging: {lowest: 12.3, highest: 14.4}})],
  ['battery', undefined, measured({charging: {lowest: 12.5, highest: 12.7}})],
  ['cooling', 'ok', {}],
  ['cooling', undefined, {car: carStateOf([{code: 'P0217'}], [])}],
  ['cooling', undefined, {car: carStateOf([{code: 'P1285'}], [], 'Ford')}],
  ['cooling', 'urgent', found('engine-overheat', 'urgent')],
  ['cooling', 'warn', measured({highestCoolant: 105})],
  ['cooling', 'ok', measured({highestCoolant: 104})],
  ['cooling', 'warn', found('thermostat-stuck-open-suspect')],
  ['cooling', undefined, measured({highestCoolant: 52})],
  ['oil_temperature', 'warn', found('engine-oil-overheat-suspect')],
  ['idle', 'warn', found('high-idle-warm')],
  ['idle', undefined, {}],
  ['chi_phi', 'info', {spending: {lately: 2_000_000, usually: 900_000}}],
  ['chi_phi', undefined, {spending: null}],
  ['tieu_thu', 'ok', using(0.14)],
  ['tieu_thu', 'warn', using(0.15)],
  ['tieu_thu', 'urgent', using(0.3, false)],
  ['tieu_thu', undefined, {consumption: null}],
  ['tieu_thu', 'na', {consumption: null, kind: 'electric'}],
])('judges %s as %s given %j', (key, status, differences) => {
  expect(organ(key, differences)?.status).toBe(status)
})

it('says that reminders wait for their owner, where nothing else is watched', () => {
  const unconfirmed = [{isPaper: false, category: 'oil' as const}]
  const verdicts = (differences: Partial<Facts>) =>
    ['oil', 'tyres', 'papers'].map(key => organ(key, {unconfirmed, ...differences})?.verdict)
  const waits = 'Waits for confirmation'
  expect(verdicts({maintenance: []})).toEqual([waits, 'Not tracked', 'Not tracked'])
  expect(verdicts({})).toEqual(['Good', 'Not tracked', 'Not tracked'])
})

it('names only what has the state that it tells, and offers to log no work for a paper', () => {
  const insurance = {
    name: {vi: 'Bảo hiểm', en: 'Insurance', ja: '保険'},
    category: 'other',
  } as const
  const both = [
    {...insurance, status: 'sap_toi' as const},
    {name, category: 'oil' as const, status: 'qua_han' as const},
  ]
  const overdue = {verdict: 'Overdue', detail: 'Engine oil change'}
  expect(organ('papers', {papers: both})).toMatchObject({...overdue, cta: 'Management'})
  const oil = both.map(one => ({...one, category: 'oil' as const}))
  expect(organ('oil', {maintenance: oil})).toMatchObject({...overdue, cta: 'AddService'})
})

it('sends nobody to the garage with a sound car', () => {
  const untold = carStateOf([], [{mil_on: null}])
  expect([organ('engine')?.action, organ('engine', {car: untold})?.action]).toEqual([
    undefined,
    undefined,
  ])
})

it('is as urgent about a dead alternator as the warning on the road', () => {
  const advice = (rule: string) => organ('battery', found(rule))?.action
  expect(advice('charging-voltage-critical-low')).toMatch(/may stall and not restart.* right away/)
  expect(advice('charging-voltage-low')).toBe('Have the vehicle checked soon.')
})

it('says what it rests on and what to do, in the driver’s own units', () => {
  const hot = measured({
    highestCoolant: 110,
    faults: [{rule: 'engine-overheat', urgency: 'urgent', day: '2026-03-12'}],
  })
  expect(organ('cooling', hot, 'US')).toMatchObject({detail: '230 °F', verdict: 'Overheated'})
  expect(organ('chi_phi')?.detail).toBe('Last 30 days: 1.000.000đ, usually 900.000đ')
  const spending = {lately: 1234.5, usually: 80}
  expect(organ('chi_phi', {spending}, 'US')?.detail).toContain('$1,234.50, usually $80.00')
  // Kivo answers with the detail alone, so it is a whole sentence.
  const economy = (excess: number, country?: string) =>
    organ('tieu_thu', using(excess), country)?.detail
  expect(economy(0)).toBe('The vehicle uses no more fuel than it should.')
  expect(economy(0.1)).toBe('Fuel economy is 10% worse than the official figure.')
  // 28.0 miles per gallon in place of 33.6.
  expect(economy(0.2, 'US')).toBe('Fuel economy is 17% worse than the official figure.')
  // Papers are missed only in countries with inspections.
  expect([organ('papers')?.status, organ('papers', {}, 'US')]).toEqual(['info', undefined])
})
