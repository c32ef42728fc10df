import {act, screen, waitFor} from '@testing-library/react'
import {queryClient} from '@/api/cache/queryClient'
import {MINUTE_MS} from '@/data/durations'
import {useQuestions} from '@/platform/dialogs'
import {simulatedPhone} from '@/platform/simulated/phone'
import {requestPermissionsAndStart} from '@/services/gps/recorder'
import {releaseLock} from '@/services/gps/recorder/lock'
import {Elsewhere, openScreen, reply} from '../../../test/screens'
import {answering, ok} from '../../../test/server'
import {beginSession} from '../../../test/session'
import {Recorder} from './live/Recorder'

const held = (holder_device_id: string | null, holder_device_name: string | null = null) =>
  ok({holder_device_id, holder_device_name})

const server = answering(() => ({
  'get /device-sessions': ok({data: [{id: 1, device_id: 'here', is_current: true}]}),
  'get /gps/tracking-lock/status': held('here'),
}))

beforeEach(async () => {
  await beginSession()
  simulatedPhone.permissions.set('location', 'granted')
  simulatedPhone.permissions.set('backgroundLocation', 'granted')
  await requestPermissionsAndStart(7)
})
afterEach(() => simulatedPhone.backgroundTasks.kill({stillRunning: false}))

const Banner = () => <Recorder vehicleId={7} />

async function takenOver(answer: ReturnType<typeof held>) {
  server.answer({'get /gps/tracking-lock/status': answer})
  await act(() => queryClient.refetchQueries({queryKey: ['gps-tracking-lock-status']}))
}

it('tells once of each other phone that records the vehicle, and never of this one', async () => {
  await openScreen({Banner}, 'Banner')
  await screen.findByText('Chính là máy này')
  expect(useQuestions.getState().waiting).toEqual([])

  await takenOver(held('other'))
  await screen.findByText('thiết bị khác')
  await reply('Xe đang được ghi hành trình ở máy khác', 'OK')
  await takenOver(held('other', 'Galaxy'))
  await screen.findByText('Galaxy')
  expect(useQuestions.getState().waiting).toEqual([])
  await takenOver(held('third', 'Pixel'))
  await waitFor(() => expect(useQuestions.getState().waiting[0]?.message).toContain('Pixel'))
})

it('waits with its notice until its screen is in front again', async () => {
  const {navigation} = await openScreen({Banner, Cockpit: Elsewhere}, 'Banner')
  await screen.findByText('Chính là máy này')
  await act(async () => navigation.navigate('Cockpit'))
  await takenOver(held('other', 'Galaxy'))
  await screen.findByText('Galaxy')
  expect(useQuestions.getState().waiting).toEqual([])
  await act(async () => navigation.goBack())
  await reply('Xe đang được ghi hành trình ở máy khác', 'OK')
})

it('takes no remembered answer for a phone that records now', async () => {
  const lastVisit = {updatedAt: Date.now() - MINUTE_MS}
  queryClient.setQueryData(['device-sessions'], [{device_id: 'here', is_current: true}])
  queryClient.setQueryData(['gps-tracking-lock-status', 7], {holder_device_id: 'other'}, lastVisit)
  server.answer({'get /gps/tracking-lock/status': held(null)})
  await openScreen({Banner}, 'Banner')
  await waitFor(() => expect(queryClient.isFetching()).toBe(0))
  expect(useQuestions.getState().waiting).toEqual([])
})

it('is gone as soon as this phone gives the vehicle up', async () => {
  await openScreen({Banner}, 'Banner')
  await screen.findByText('Chính là máy này')
  server.answer({'get /gps/tracking-lock/status': held(null)})
  releaseLock(7)
  await waitFor(() => expect(screen.queryByText('Chính là máy này')).toBeNull())
})

it('does not say that this phone records once its recorder was killed', async () => {
  simulatedPhone.backgroundTasks.kill({stillRunning: false})
  await openScreen({Banner}, 'Banner')
  await waitFor(() => expect(server.asked('get /gps/tracking-lock/status')).toHaveLength(1))
  await waitFor(() => expect(queryClient.isFetching()).toBe(0))
  expect(screen.queryByText('Chính là máy này')).toBeNull()
})
