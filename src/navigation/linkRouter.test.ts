import {queryClient} from '@/api/cache/queryClient'
import {useSelectedVehicleStore} from '@/stores/selectedVehicle'
import {navigateFromCta, navigateFromUrl} from './linkRouter'

const opened = (url: string, vehicleId?: number) => {
  const navigate = jest.fn()
  navigateFromUrl({navigate}, url, vehicleId)
  return navigate.mock.calls[0]
}

it.each([
  ['/vehicles/7/odometer', undefined, ['OdometerList', {vehicleId: 7}]],
  ['/vehicles/7/services/create', 3, ['AddService', {vehicleId: 7}]],
  ['/services/guide', undefined, ['GarageGuide']],
  ['refuels.create', 3, ['AddRefuel', {vehicleId: 3}]],
  ['/refuels?vehicle=0', 3, ['RefuelsList', undefined]],
  [
    '/reports?ky=quy&at=2024-04-01&vehicle=5',
    undefined,
    ['Reports', {vehicleId: 5, period: 'quarter', at: '2024-04-01'}],
  ],
  ['/reports?ky=nam&at=2024-04-01&vehicle=5', undefined, ['Reports', {vehicleId: 5}]],
  ['/reports', undefined, ['Reports', undefined]],
  ['/leaderboard?category=total_km', undefined, ['Leaderboard', {category: 'total_km'}]],
  ['/obd2-history', undefined, ['ObdReport', undefined]],
  ['/transfer-requests', 3, ['VehicleTransferRequests']],
  ['/somewhere', 3, undefined],
])('opens what %s means', (url, vehicleId, expected) => {
  expect(opened(`https://example.com${url}`, vehicleId)).toEqual(expected)
})

it('takes the selected vehicle for the car reports when the link names none', () => {
  useSelectedVehicleStore.getState().setSelectedVehicleId(4)
  queryClient.setQueryData(['vehicles'], {data: [{id: 4}]})
  expect(opened('/obd2-history')).toEqual(['ObdReport', {vehicleId: 4}])
  queryClient.setQueryData(['vehicles'], {data: []})
  expect(opened('/obd2-history')).toEqual(['ObdReport', undefined])
})

it('prefers the action of a call over its link', () => {
  const navigate = jest.fn()
  navigateFromCta({navigate}, {action: 'obd_dtc', url: '/refuels'})
  expect(navigate.mock.calls).toEqual([['DtcLookup']])
})
