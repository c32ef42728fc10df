import {QueryClientProvider} from '@tanstack/react-query'
import {act, renderHook} from '@testing-library/react'
import type {ReactNode} from 'react'
import {simulatedPhone} from '@/platform/simulated/phone'
import {forget} from '@/platform/stores/stored'
import {connectTo} from '../../../test/localBackend'
import {openServer} from '../../../test/wholeApp'
import {sessionBegins} from '../client/session'
import {useCreateService} from '../services'
import {queryClient} from './queryClient'
import {formOn, mayBeStored, UnsentFormContext, unsentFormOf} from './unsentForms'

jest.mock('cookie', () => ({}))

let server: Awaited<ReturnType<typeof openServer>>
beforeEach(async () => {
  server = await openServer(new Date('2026-03-02T02:00:00Z'))
  connectTo(server, server.owner)
  await forget('vehicles', 'upload')
  sessionBegins(1)
  globalThis.fetch = jest.fn(async () => ({blob: async () => new Blob(['x'])}) as Response)
})
afterEach(() => server.close())

const photo = {uri: 'file:///receipt.jpg'}

/** Saves new tyres in the form that was left, or in a new one, and gives what the phone then keeps of it. */
async function save(picked: typeof photo | null) {
  const place = {screen: 'AddService', askedFor: '{}'}
  const form = formOn(place, await unsentFormOf(place, server.id))
  form.hold({draft: {photo: picked}})
  const context = {...form, bringBack() {}, beginAnew() {}}
  const wrapper = ({children}: {children: ReactNode}) => (
    <QueryClientProvider client={queryClient}>
      <UnsentFormContext value={context}>{children}</UnsentFormContext>
    </QueryClientProvider>
  )
  const {result, unmount} = renderHook(useCreateService, {wrapper})
  const tyres = {loai: 'lop', hang_muc: 'Thay lốp', chi_phi: 900_000, ngay: '2026-03-02'}
  const fields = {...tyres, vehicle_id: server.id, odometer: null, noi_lam: null, ghi_chu: null}
  await act(() => result.current.mutateAsync({...fields, photo: picked}).catch(() => {}))
  unmount()
  return unsentFormOf(place, server.id)
}

it('leaves the stored receipt alone when its form comes back without the photo', async () => {
  simulatedPhone.network.answerNext('lost')
  expect(await save(photo)).toMatchObject({lacksPhoto: true})
  expect(await save(null)).toBeUndefined()
  const {body} = await server.owner.get(`/services?vehicle=${server.id}`)
  expect(body.data).toMatchObject([{dinh_kem_url: expect.any(String)}])
})

it('knows that a refused record isn’t stored', async () => {
  simulatedPhone.network.answerNext({status: 422})
  const left = await save(null)
  expect([left?.vehicleId, mayBeStored(left)]).toEqual([server.id, false])
})
