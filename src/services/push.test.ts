import {simulatedPhone} from '@/platform/simulated/phone'
import {answering} from '../../test/server'
import {registerPushTokenAfterPermission, syncPushTokenIfGranted} from './push'

const {operations, permissions} = simulatedPhone
const server = answering()

it('sends the push token once notices are welcome, and asks only where it may', async () => {
  permissions.set('notifications', 'unasked')
  await syncPushTokenIfGranted()
  expect(operations.calls('permissions.request')).toEqual([])
  expect(server.changes()).toEqual([])

  await registerPushTokenAfterPermission()
  await syncPushTokenIfGranted()
  expect(operations.calls('permissions.request')).toHaveLength(1)
  const device_id = await simulatedPhone.app.androidId()
  const token = {expo_push_token: `ExponentPushToken[${device_id}]`, device_id}
  expect(server.changes()).toEqual(['post /auth/push-token', 'post /auth/push-token'])
  expect(server.bodies()).toEqual([token, token])
})
