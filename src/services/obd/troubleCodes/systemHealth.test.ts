import {DIAGNOSTIC_RULES} from '@/data/diagnosticRules'
import {enDictionary} from '@/i18n/en'
import {type Condition, SOUND} from './carCondition'
import {lookupDtcOffline} from './lookup'
import {classifyForCard} from './ranges'
import {buildSystemHealth} from './systemHealth'

const finding = (ruleId: string, severity: 'info' | 'warn' | 'critical') => ({
  ruleId,
  severity,
  title_vi: '',
  action_vi: '',
  can_drive: 'caution' as const,
  beta: false,
})

const statuses = (car: Partial<Condition>, values: Parameters<typeof buildSystemHealth>[1] = {}) =>
  buildSystemHealth({...SOUND, ...car}, values).map(({status}) => status)
const idling = {rpm: 0, coolantTempC: 110}

it('tells a system that says nothing from one that is well', () => {
  expect(statuses({})).toEqual(['na', 'na', 'na', 'na'])
  expect(statuses({}, idling)).toEqual(['ok', 'ok', 'na', 'na'])
  expect(buildSystemHealth(SOUND, idling)[0]?.readings).toEqual([{key: 'rpm', value: 0, unit: ''}])
})

it('leaves out what an electric car doesn’t have, unless something is wrong with it', () => {
  const systems = (car: Partial<Condition>) =>
    buildSystemHealth({...SOUND, ...car}, {controlModuleVoltage: 14}, ['0D', '42']).map(
      ({key}) => key,
    )
  expect(systems({})).toEqual(['electrical'])
  expect(systems({hasToldCodes: false})).toEqual(['electrical'])
  expect(systems({codes: [lookupDtcOffline('P0A80')]})).toEqual(['engine', 'electrical'])
})

it('puts each finding into its system, and is as bad as the worst of them', () => {
  const findings = [
    finding('thermostat-stuck-open-suspect', 'warn'),
    finding('charging-voltage-high', 'critical'),
    finding('added-by-the-server', 'warn'),
    finding('engine-oil-overheat-suspect', 'info'),
  ]
  expect(statuses({findings})).toEqual(['warn', 'warn', 'critical', 'na'])
  expect(buildSystemHealth({...SOUND, findings}, {})[0]?.findings).toEqual([
    findings[2],
    findings[3],
  ])
})

it('counts the codes of the engine for it, and calls it well only once there are none', () => {
  const brakes = {code: 'U0129', known: true, can_drive: 'stop'} as const
  const engine = (car: Partial<Condition>) => statuses(car, idling)[0]
  expect(engine({codes: [brakes]})).toBe('ok')
  expect(engine({codes: [{...brakes, code: 'P0524'}]})).toBe('critical')
  expect(engine({hasToldCodes: false})).toBe('na')
  expect(engine({cleared: [brakes]})).toBe('ok')
})

it('calls no system well that has a code, whatever its readings say', () => {
  const codes = ['P0217', 'P0562', 'P0171'].map(code => lookupDtcOffline(code))
  expect(statuses({codes}, {...idling, coolantTempC: 81, controlModuleVoltage: 14})).toEqual([
    'critical',
    'critical',
    'warn',
    'warn',
  ])
  const cleared = [lookupDtcOffline('P0217')]
  expect(statuses({cleared}, idling).slice(0, 2)).toEqual(['critical', 'critical'])
})

it('calls neither engine nor fuel well after a clear, until the car has tested them', () => {
  const values = {...idling, fuelLevelPct: 60}
  expect(statuses({tests: {all: 8, done: 3}}, values)).toEqual(['na', 'ok', 'na', 'na'])
  expect(statuses({tests: {all: 8, done: 8}}, values)).toEqual(['ok', 'ok', 'na', 'ok'])
})

const car = {rpm: 800, speedKmh: 0, coolantTempC: 90}
type Quantity = 'rpm' | 'coolant' | 'voltage' | 'fuel'

it.each<[string, string, Quantity, number, string | null]>([
  ['Overheating', 'critical', 'coolant', 110, 'engine-overheat'],
  ['A bit high, monitor it', 'warn', 'coolant', 110, null],
  ['A bit high, monitor it', 'warn', 'coolant', 105, null],
  ['Normal', 'ok', 'coolant', 104.9, null],
  ['Still warming up', 'info', 'coolant', 69, null],
  ['Not charging', 'critical', 'voltage', 12.19, 'charging-voltage-critical-low'],
  ['Weak charging', 'warn', 'voltage', 12.19, 'charging-voltage-low'],
  ['Weak charging', 'warn', 'voltage', 12.4, 'charging-voltage-low'],
  ['Charging normally', 'ok', 'voltage', 12.8, null],
  ['Charging normally', 'ok', 'voltage', 15.5, null],
  ['Overcharging', 'critical', 'voltage', 15.51, 'charging-voltage-high'],
  ['Higher than normal', 'warn', 'rpm', 1201, 'high-idle-warm'],
  ['Normal idle', 'ok', 'rpm', 1200, null],
  ['Abnormally low', 'warn', 'rpm', 499, 'low-idle'],
])('says "%s" (%s) of %s %d while %s lasts', (label, level, key, value, rule) => {
  const verdict = classifyForCard({key, value, unit: ''}, car, rule ? [rule] : [])
  if (!verdict) throw new Error('It says nothing')
  const {labelKey, explainKey, sentenceKey} = verdict
  expect([verdict.level, enDictionary[labelKey]]).toEqual([level, label])
  expect(enDictionary[explainKey]).toBeTruthy()
  expect(enDictionary[sentenceKey]).toContain('{{value}}')
})

it('judges only what means something as the car stands now, and what has lasted', () => {
  const all = DIAGNOSTIC_RULES.rules.map(({id}) => id)
  const level = (key: Quantity, value: number, now: Partial<typeof car> | null, lasting = all) =>
    classifyForCard({key, value, unit: ''}, now && {...car, ...now}, lasting)?.level
  expect(level('voltage', 12, {rpm: 399})).toBeUndefined()
  expect(level('voltage', 12, {rpm: 400})).toBe('critical')
  expect(level('voltage', 12, {}, [])).toBeUndefined()
  expect(level('rpm', 3000, {speedKmh: 5})).toBeUndefined()
  expect(level('rpm', 3000, {})).toBe('warn')
  expect(level('rpm', 3000, {}, [])).toBeUndefined()
  expect(level('rpm', 3000, {coolantTempC: 79}, [])).toBe('info')
  expect(level('rpm', 0, {})).toBeUndefined()
  expect(level('coolant', 90, null, [])).toBe('ok')
  expect(level('coolant', 55, {}, ['engine-overheat'])).toBeUndefined()
  expect(level('coolant', 62, {}, [])).toBe('info')
  expect(level('coolant', 62, {}, ['thermostat-stuck-open-suspect'])).toBe('warn')
  expect(level('voltage', 13.5, {}, ['charging-voltage-critical-low'])).toBeUndefined()
  expect(level('rpm', 3000, null)).toBeUndefined()
  expect(level('fuel', 1, {})).toBeUndefined()
})
