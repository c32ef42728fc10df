import {type Condition, healthScore} from './score'

const sound = {
  maintenance: ['ok', 'ok'],
  papers: ['ok'],
  car: {status: 'ok', isUnread: false, isUntested: false, codes: [], findings: 0},
  excess: 0,
} satisfies Condition

const warned = {...sound.car, status: 'warn', codes: ['warn']} as const
const cleared = {...warned, status: 'na', isUntested: true} as const

it.each([
  ['a sound vehicle', {}, 100, 'excellent', 'high'],
  ['overdue maintenance', {maintenance: ['ok', 'qua_han']}, 84, 'good', 'high'],
  ['a code and two findings', {car: {...warned, findings: 2}}, 82, 'good', 'high'],
  ['more codes than points', {car: {...warned, codes: Array(4).fill('warn')}}, 70, 'good', 'high'],
  ['a lit lamp', {car: {...warned, codes: []}}, 97, 'excellent', 'high'],
  [
    'a lit lamp and nothing else known',
    {car: {...warned, codes: [], isUnread: true}},
    91,
    'excellent',
    'high',
  ],
  ['no car known', {car: null}, 91, 'excellent', 'medium'],
  ['codes that were just cleared', {car: {...cleared, codes: []}}, 69, 'caution', 'medium'],
  ['a code that outlasts a clear', {car: {...cleared, status: 'warn'}}, 69, 'caution', 'high'],
  ['a car that must stop', {car: {...warned, status: 'critical'}}, 39, 'critical', 'high'],
  ['a tenth more fuel', {excess: 0.1}, 97, 'excellent', 'high'],
  ['far more fuel', {excess: 0.5}, 80, 'good', 'high'],
  ['less fuel', {excess: -0.2}, 100, 'excellent', 'high'],
  ['no papers known', {papers: []}, 97, 'excellent', 'medium'],
  ['only papers known', {maintenance: [], car: null, excess: null}, 73, 'good', 'minimal'],
] as const)('scores %s', (_, differences, total, band, confidence) => {
  const score = healthScore({...sound, ...(differences as Partial<Condition>)})
  expect(score).toMatchObject({total, band, confidence})
})

it('has no score while nothing is known, and is critical when work and papers are overdue', () => {
  expect(healthScore({...sound, maintenance: [], papers: [], car: null, excess: null})).toBeNull()
  const unread = {...cleared, isUntested: false, codes: []}
  expect(healthScore({...sound, maintenance: [], papers: [], car: unread, excess: null})).toBeNull()
  const overdue = healthScore({...sound, maintenance: ['qua_han'], papers: ['qua_han']})
  expect(overdue?.critical).toBe(true)
})
