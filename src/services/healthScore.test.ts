import {useI18nStore} from '@/i18n'
import {scoreBand, scoreColor} from './healthScore'

test('colours and bands have limits of their own', () => {
  expect([80, 79.9, 50, 49, null].map(scoreColor)).toEqual([
    '#4CAF50',
    '#FF9800',
    '#FF9800',
    '#F44336',
    '#F44336',
  ])
  useI18nStore.setState({lang: 'en'})
  expect([85, 84.99, 55, 40, 39, undefined].map(scoreBand)).toEqual([
    'Excellent',
    'Good',
    'Needs attention',
    'Poor',
    'Needs a check-up',
    'Needs a check-up',
  ])
})
