import {dehydrate, QueryClientProvider, type QueryKey, useQuery} from '@tanstack/react-query'
import {render, screen, waitFor} from '@testing-library/react'
import {AxiosError} from 'axios'
import {Text} from 'react-native'
import {useI18nStore} from '@/i18n'
import {simulatedPhone} from '@/platform/simulated/phone'
import {
  createPersistStorage,
  isWorthRetrying,
  queryClient,
  queryPersister,
  queryPersistOptions,
} from './queryClient'

afterEach(() => queryClient.clear())

it('keeps on the phone what is still true an hour later', () => {
  for (const key of [['vehicles', 7], [42], ['device-sessions'], ['deviceLocation']]) {
    queryClient.setQueryData(key as unknown as QueryKey, {})
  }
  const {queries} = dehydrate(queryClient, queryPersistOptions.dehydrateOptions)
  expect(queries.map(({queryKey}) => queryKey)).toEqual([['vehicles', 7], [42]])
})

it('keeps what it had also when it could not be loaded anew, and nothing of that failure', async () => {
  const queryKey = ['vehicles'] as const
  const failure = {config: {headers: {Authorization: 'Bearer secret'}}}
  queryClient.setQueryData(queryKey, ['Vios'])
  const load = queryClient.fetchQuery({
    queryKey,
    queryFn: () => Promise.reject(failure),
    retry: false,
    staleTime: 0,
  })
  await expect(load).rejects.toBe(failure)

  await queryPersister.persistClient({
    timestamp: Date.now(),
    buster: '',
    clientState: dehydrate(queryClient, queryPersistOptions.dehydrateOptions),
  })
  // It writes once a second at most.
  await waitFor(
    async () => {
      const kept = await queryPersister.restoreClient()
      expect(kept?.clientState.queries).toMatchObject([
        {state: {data: ['Vios'], status: 'success'}},
      ])
      expect(JSON.stringify(kept)).not.toContain('secret')
    },
    {timeout: 10_000},
  )
})

it('goes on in memory where the fast store cannot be opened', () => {
  simulatedPhone.operations.fail('stores.openFast')
  const storage = createPersistStorage()
  simulatedPhone.operations.heal()
  storage.setItem('cache', 'text')
  expect(storage.getItem('cache')).toBe('text')
  storage.removeItem('cache')
  expect(storage.getItem('cache')).toBeNull()
})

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
