import type {VehicleHealth} from '@/api/health'
import {judgeHealth, kivoMoodFromScore} from './mood'

it.each([
  [95, true, false, 'urgent'],
  [null, false, true, 'warn'],
  [null, false, false, 'unknown'],
  [85, false, true, 'warn'],
  [70, false, false, 'happy'],
  [69, false, false, 'warn'],
  [40, false, false, 'warn'],
  [39, false, false, 'urgent'],
  [0, false, false, 'urgent'],
])('a score of %p, urgent: %p, warning: %p is %p', (score, isUrgent, hasWarning, mood) => {
  expect(kivoMoodFromScore(score, isUrgent, hasWarning)).toBe(mood)
})

it('reads older records, and names what to look at first', () => {
  expect(judgeHealth({health_score: '72'})).toEqual({score: 72, mood: 'happy', topIssue: null})
  const organs = [
    {key: 'a', label: 'Lốp', status: 'warn'},
    {key: 'b', label: 'Phanh', status: 'urgent'},
  ]
  const judged = judgeHealth({score: {total: 90}, organs} as VehicleHealth)
  expect(judged).toEqual({score: 90, mood: 'urgent', topIssue: organs[1]})
})

it('names the codes that the car reports before upkeep that is overdue', () => {
  const codes = {key: 'engine', label: 'Mã lỗi', status: 'warn', detail: 'P0171, P0420, P0442'}
  const filter = {key: 'filters', label: 'Bộ lọc', status: 'urgent'}
  const health = {score: {total: 60}, organs: [filter, codes]} as VehicleHealth
  expect(judgeHealth(health)).toMatchObject({mood: 'urgent', topIssue: codes})
})

it('takes the word of a car that says how it is', () => {
  const moodOf = (status: string, total?: number) =>
    judgeHealth({score: {total}, organs: [{key: 'engine', status}]} as VehicleHealth).mood
  expect([moodOf('ok'), moodOf('na'), moodOf('na', 90)]).toEqual(['happy', 'unknown', 'unknown'])
})
