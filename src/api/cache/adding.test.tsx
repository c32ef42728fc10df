import {QueryClientProvider} from '@tanstack/react-query'
import {act, renderHook, waitFor} from '@testing-library/react'
import type {ReactNode} from 'react'
import {answer, useQuestions} from '@/platform/dialogs'
import {simulatedPhone} from '@/platform/simulated/phone'
import {forget} from '@/platform/stores/stored'
import {connectTo} from '../../../test/localBackend'
import {openServer} from '../../../test/wholeApp'
import {addReading} from '../odometer'
import {useCreateRefuel, useRefuels} from '../refuels'
import {queryClient} from './queryClient'

jest.mock('cookie', () => ({}))

let server: Awaited<ReturnType<typeof openServer>>
beforeEach(async () => {
  server = await openServer(new Date('2026-03-02T02:00:00Z'))
  connectTo(server, server.owner)
  queryClient.clear()
  await forget('vehicles')
})
afterEach(() => server.close())

const wrapper = ({children}: {children: ReactNode}) => (
  <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>
)

describe('a refuel of 50.000đ', () => {
  const amounts = {tong_tien: 50_000, gia_lit: 25_000, so_lit: 2, is_full_tank: false}
  const refuel = () => ({vehicle_id: server.id, ngay: '2026-03-02', ...amounts})
  const stored = async () =>
    (await server.owner.get(`/refuels?vehicle=${server.id}`)).body.data.length

  /** Fills in a new form, and answers by that button if it asks whether another one is meant. */
  async function save(button?: string): Promise<{asked: boolean}> {
    const list = renderHook(() => useRefuels(server.id), {wrapper})
    const form = renderHook(useCreateRefuel, {wrapper})
    await waitFor(() => expect(queryClient.isFetching()).toBe(0))
    const saving = act(() => form.result.current.mutateAsync(refuel()).catch(() => {}))
    let asked = false
    const off = useQuestions.subscribe(({waiting: [question]}) => {
      if (!question) return
      asked = true
      answer(
        question,
        question.buttons?.find(({text}) => text === button),
      )
    })
    await saving
    off()
    form.unmount()
    list.unmount()
    return {asked}
  }

  it('is stored each time, and asked about only once after a lost answer', async () => {
    simulatedPhone.network.answerNext('lost')
    expect([await save(), await stored()]).toEqual([{asked: false}, 1])
    expect([await save('Ghi thêm'), await stored()]).toEqual([{asked: true}, 2])
    expect([await save(), await stored()]).toEqual([{asked: false}, 3])
  })

  it('is stored once when it was meant to be the one from another phone', async () => {
    await server.owner.post('/refuels', refuel())
    expect([await save('Không ghi'), await stored()]).toEqual([{asked: true}, 1])
    expect([await save(), await stored()]).toEqual([{asked: false}, 2])
  })
})

it('asks little before it saves an old reading again whose answer was lost', async () => {
  // Five years with the recorder: one automatic reading a day.
  server.store.transaction(() => {
    for (let day = 0; day < 1825; day++) {
      const ngay = new Date(Date.UTC(2026, 2, 1 - day)).toISOString().slice(0, 10)
      const values = {odometer: 90_000 - day * 40, ngay, entered_at: '2026-03-01T00:00:00.000Z'}
      server.store.insert('readings', {vehicle_id: server.id, source: 'typed', ...values})
    }
  })
  const reading = {vehicle_id: server.id, odometer: 20_123, ngay: '2021-04-01'}
  const {operations, network} = simulatedPhone
  network.answerNext('lost')
  await addReading(reading).catch(() => {})
  operations.forgetCalls()
  expect((await addReading(reading)).data).toMatchObject({odometer: 20_123})
  const requests = operations.calls('network.request')
  expect(requests.filter(({args}) => args[0] === 'post')).toEqual([])
  expect(requests.length).toBeLessThanOrEqual(12)
})
