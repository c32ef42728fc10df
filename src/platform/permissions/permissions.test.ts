import {simulatedPhone} from '../simulated/phone'
import {checkAndroid, get, request, requestAndroid} from '.'

const {app, permissions, system} = simulatedPhone

beforeEach(() => {
  permissions.settings.setState(permissions.settings.getInitialState())
  app.device.apiLevel = 35
})

it('stops asking after the second refusal, until the settings allow it', async () => {
  permissions.reply('refuse')
  expect(await request('camera')).toEqual({granted: false, canAskAgain: true})
  expect(await request('camera')).toEqual({granted: false, canAskAgain: false})
  permissions.reply('allow')
  expect(await request('camera')).toEqual({granted: false, canAskAgain: false})
  permissions.allowRefused()
  expect(await get('camera')).toEqual({granted: true, canAskAgain: true})
})

it('gives the position in the background only to an app that has it in the foreground', async () => {
  expect((await request('backgroundLocation')).granted).toBe(false)
  await request('location')
  expect((await request('backgroundLocation')).granted).toBe(true)
})

it('asks once for both Bluetooth permissions, which older phones lack', async () => {
  permissions.reply('ask')
  system.prepare('refuse')
  expect(await requestAndroid(['BLUETOOTH_SCAN', 'BLUETOOTH_CONNECT'])).toEqual({
    BLUETOOTH_SCAN: 'denied',
    BLUETOOTH_CONNECT: 'denied',
  })
  app.device.apiLevel = 30
  expect(await requestAndroid(['BLUETOOTH_SCAN'])).toEqual({BLUETOOTH_SCAN: 'never_ask_again'})
  permissions.reply('allow')
  await requestAndroid(['ACCESS_FINE_LOCATION'])
  expect(await checkAndroid('ACCESS_FINE_LOCATION')).toBe(true)
})
