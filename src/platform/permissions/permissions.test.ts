import {simulatedPhone} from '../simulated/phone'

const {app, permissions, system} = simulatedPhone

beforeEach(() => {
  permissions.settings.setState(permissions.settings.getInitialState())
  app.device.apiLevel = 35
})

it('stops asking after the second refusal, until the settings allow it', async () => {
  permissions.reply('refuse')
  expect(await permissions.request('camera')).toEqual({granted: false, canAskAgain: true})
  expect(await permissions.request('camera')).toEqual({granted: false, canAskAgain: false})
  permissions.reply('allow')
  expect(await permissions.request('camera')).toEqual({granted: false, canAskAgain: false})
  permissions.allowRefused()
  expect(await permissions.get('camera')).toEqual({granted: true, canAskAgain: true})
})

it('gives the position in the background only to an app that has it in the foreground', async () => {
  expect((await permissions.request('backgroundLocation')).granted).toBe(false)
  await permissions.request('location')
  expect((await permissions.request('backgroundLocation')).granted).toBe(true)
})

it('gives the approximate position to an app that wants the precise one, until the user allows it', async () => {
  permissions.reply('approximate')
  expect((await permissions.request('preciseLocation')).granted).toBe(false)
  expect((await permissions.get('location')).granted).toBe(true)
  expect(simulatedPhone.location.measure()?.coords).toMatchObject({speed: null, accuracy: 2000})
  permissions.reply('allow')
  expect((await permissions.request('preciseLocation')).granted).toBe(true)
})

it('asks once for both Bluetooth permissions, which older phones lack', async () => {
  permissions.reply('ask')
  system.prepare('refuse')
  expect(await permissions.requestAndroid(['BLUETOOTH_SCAN', 'BLUETOOTH_CONNECT'])).toEqual({
    BLUETOOTH_SCAN: 'denied',
    BLUETOOTH_CONNECT: 'denied',
  })
  app.device.apiLevel = 30
  expect(await permissions.requestAndroid(['BLUETOOTH_SCAN'])).toEqual({
    BLUETOOTH_SCAN: 'never_ask_again',
  })
  permissions.reply('allow')
  await permissions.requestAndroid(['ACCESS_FINE_LOCATION'])
  expect(await permissions.checkAndroid('ACCESS_FINE_LOCATION')).toBe(true)
})
