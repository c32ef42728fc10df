import {QueryClientProvider, useQuery} from '@tanstack/react-query'
import {render, screen} from '@testing-library/react'
import {AxiosError} from 'axios'
import {Text} from 'react-native'
import {useI18nStore} from '@/i18n'
import {simulatedPhone} from '@/platform/simulated/phone'
import {isWorthRetrying, queryClient} from './queryClient'

afterEach(() => queryClient.clear())

it.each([
  ['a busy server', new AxiosError('Request failed', 'ERR_BAD_RESPONSE'), true],
  ['a time-out', new AxiosError('timeout of 30000ms exceeded', 'ECONNABORTED'), false],
  ['a time-out by its message alone', new Error('Timeout'), false],
])('after %s, a load is tried again: %p', (_, error, again) => {
  expect([0, 1].map(failures => isWorthRetrying(failures, error))).toEqual([again, false])
})

let answer: string

function Verdict() {
  const {data} = useQuery({queryKey: ['vehicles', 7, 'health'], queryFn: async () => answer})
  return <Text>{data ?? 'loading'}</Text>
}

it('loads anew for a screen without texts too when the language changes', async () => {
  answer = 'Tốt'
  render(
    <QueryClientProvider client={queryClient}>
      <Verdict />
    </QueryClientProvider>,
  )
  await screen.findByText('Tốt')
  answer = 'Good'
  await useI18nStore.getState().setLang('en')
  await screen.findByText('Good')

  simulatedPhone.network.setReachability('offline')
  answer = '良好'
  await useI18nStore.getState().setLang('ja')
  expect(screen.getByText('Good')).toBeTruthy()
  simulatedPhone.network.setReachability('online')
  await screen.findByText('良好')
})
