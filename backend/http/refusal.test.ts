import {aBackend} from '../testing'

it.each([
  ['vi', 'Không được quá 10.000.000.'],
  ['en', 'Must be at most 10,000,000.'],
  ['ja', '10,000,000以下にしてください。'],
])('writes a limit as people who read %s do', async (language, words) => {
  const backend = await aBackend('empty')
  const owner = await backend.signIn('owner@example.com')
  const id = await owner.addVehicle()
  const tooFar = {odometer: 10_000_001}
  const asked = {'accept-language': language}
  const {status, body} = await owner.post(`/vehicles/${id}/odometer`, tooFar, asked)
  expect([status, body.errors]).toEqual([422, {odometer: [words]}])
  await backend.close()
})
