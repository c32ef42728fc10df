import {screen, waitFor} from '@testing-library/react'
import {Elsewhere, openScreen, press} from '../../../test/screens'
import {answering, failed, ok} from '../../../test/server'
import AddOdometerScreen from '../odometer/AddOdometerScreen'
import OdometerListScreen from '../odometer/OdometerListScreen'
import AddRefuelScreen from './AddRefuelScreen'
import RefuelsListScreen from './RefuelsListScreen'

const server = answering(() => ({
  'get /vehicles': ok({data: []}),
  // Without any, the form would offer to load them again.
  'get /fuel-types': ok({data: [{id: 1, ten: 'Xăng RON 95-III', kich_hoat: true}]}),
}))

const screens = {
  AddRefuel: AddRefuelScreen,
  RefuelsList: RefuelsListScreen,
  AddOdometer: AddOdometerScreen,
  OdometerList: OdometerListScreen,
}
const open = (name: string) => openScreen({...screens, AddVehicle: Elsewhere}, name)

it.each(Object.keys(screens))('%s leads to the first vehicle', async name => {
  const {routes} = await open(name)
  await screen.findByText('Chưa có xe nào')
  await press(/Thêm xe/)
  await waitFor(() => expect(routes()).toEqual(['Home', name, 'AddVehicle']))
})

it.each(Object.keys(screens))('%s takes no failure for an account without vehicles', async name => {
  server.answer({'get /vehicles': failed})
  await open(name)
  await screen.findByRole('alert')
  expect(screen.queryByText('Chưa có xe nào')).toBeNull()
  server.answer({'get /vehicles': ok({data: []})})
  await press('Thử lại')
  await screen.findByText('Chưa có xe nào')
})
