import {enDictionary} from '@/i18n/en'
import {
  classifyCoolantTemp,
  classifyForCard,
  classifyIdleRpm,
  classifyRunningVoltage,
} from './ranges'
import {buildSystemHealth, overallSystemStatus} from './systemHealth'

const finding = (ruleId: string, severity: 'info' | 'warn' | 'critical') => ({
  ruleId,
  severity,
  title_vi: '',
  action_vi: '',
  can_drive: 'caution' as const,
  beta: false,
})

it('tells a system that says nothing from one that is well', () => {
  const silent = buildSystemHealth([], {})
  expect(silent.map(({key, status}) => [key, status])).toEqual([
    ['engine', 'na'],
    ['cooling', 'na'],
    ['electrical', 'na'],
    ['fuel', 'na'],
  ])
  expect(overallSystemStatus(silent)).toBe('na')

  const idling = buildSystemHealth([], {rpm: 0, coolantTempC: 110})
  expect(idling.map(({status}) => status)).toEqual(['ok', 'ok', 'na', 'na'])
  expect(idling[0]?.readings).toEqual([{key: 'rpm', value: 0, unit: ''}])
  expect(overallSystemStatus(idling)).toBe('ok')
})

it('puts each finding into its system, and is as bad as the worst of them', () => {
  const systems = buildSystemHealth(
    [
      finding('thermostat-stuck-open-suspect', 'warn'),
      finding('charging-voltage-high', 'critical'),
      finding('added-by-the-server', 'warn'),
      finding('engine-oil-overheat-suspect', 'info'),
    ],
    {},
  )
  expect(systems.map(({status}) => status)).toEqual(['warn', 'warn', 'critical', 'na'])
  expect(systems[0]?.findings.map(({ruleId}) => ruleId)).toEqual([
    'added-by-the-server',
    'engine-oil-overheat-suspect',
  ])
  expect(overallSystemStatus(systems)).toBe('critical')
  expect(overallSystemStatus([])).toBe('na')
})

it.each([
  ['Overheating', 'critical', classifyCoolantTemp(105)],
  ['A bit high, monitor it', 'warn', classifyCoolantTemp(104.9)],
  ['Normal', 'ok', classifyCoolantTemp(99.9)],
  ['Still warming up', 'info', classifyCoolantTemp(69)],
  ['Not charging', 'critical', classifyRunningVoltage(12.39)],
  ['Weak charging', 'warn', classifyRunningVoltage(12.4)],
  ['Charging normally', 'ok', classifyRunningVoltage(13.2)],
  ['Charging normally', 'ok', classifyRunningVoltage(15)],
  ['Overcharging', 'critical', classifyRunningVoltage(15.01)],
  ['Still warming up', 'info', classifyIdleRpm(2000, 79)],
  ['Higher than normal', 'warn', classifyIdleRpm(1201, 80)],
  ['Normal idle', 'ok', classifyIdleRpm(1200, null)],
  ['Abnormally low', 'warn', classifyIdleRpm(499, null)],
])('says "%s" (%s)', (label, expected, {level, labelKey, explainKey, sentenceKey}) => {
  expect([level, enDictionary[labelKey]]).toEqual([expected, label])
  expect(enDictionary[explainKey]).toBeTruthy()
  expect(enDictionary[sentenceKey]).toContain('{{value}}')
})

it('judges only what means something as the car stands now', () => {
  const car = {rpm: 800, speedKmh: 0, coolantTempC: 90}
  const level = (
    key: 'rpm' | 'coolant' | 'voltage' | 'fuel',
    value: number,
    now: Partial<typeof car> | null,
  ) => classifyForCard({key, value, unit: ''}, now && {...car, ...now})?.level
  expect(level('voltage', 12, {rpm: 399})).toBeUndefined()
  expect(level('voltage', 12, {rpm: 400})).toBe('critical')
  expect(level('rpm', 3000, {speedKmh: 5})).toBeUndefined()
  expect(level('rpm', 3000, {})).toBe('warn')
  expect(level('rpm', 0, {})).toBeUndefined()
  expect(level('coolant', 90, null)).toBe('ok')
  expect(level('rpm', 3000, null)).toBeUndefined()
  expect(level('fuel', 1, {})).toBeUndefined()
})
