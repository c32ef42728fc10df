import {simulatedPhone} from '@/platform/simulated/phone'
import {registerPushTokenAfterPermission, syncPushTokenIfGranted} from './push'

const {network, operations, permissions} = simulatedPhone

it('sends the push token once notices are welcome, and asks only where it may', async () => {
  const sent: unknown[] = []
  network.setServer(({url, data}) => {
    sent.push([url, JSON.parse(data)])
    return {status: 200, data: {}}
  })
  permissions.set('notifications', 'unasked')
  await syncPushTokenIfGranted()
  expect(operations.calls('permissions.request')).toEqual([])
  expect(sent).toEqual([])

  await registerPushTokenAfterPermission()
  await syncPushTokenIfGranted()
  expect(operations.calls('permissions.request')).toHaveLength(1)
  const device_id = await simulatedPhone.app.androidId()
  const upload = [
    '/auth/push-token',
    {expo_push_token: `ExponentPushToken[${device_id}]`, device_id},
  ]
  expect(sent).toEqual([upload, upload])
})
