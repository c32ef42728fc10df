import type {Fix} from '../location/types'
import {simulatedPhone} from '../simulated/phone'

const {app, location, permissions, pip} = simulatedPhone

afterEach(() => {
  pip.settings.setState(pip.settings.getInitialState())
  app.setState('active')
})

it('says so when the user has switched small windows off', async () => {
  pip.settings.setState({forbidden: true})
  await pip.setPipParams()
  await expect(pip.enterPipMode()).rejects.toThrow()
  pip.leaveApp()
  expect(pip.settings.getState().isInPip).toBe(false)
})

it('gets no positions from the watch as a small picture', async () => {
  jest.useFakeTimers()
  permissions.set('location', 'granted')
  const fixes: Fix[] = []
  const off = await location.watch(fix => fixes.push(fix))
  await pip.enterPipMode()
  jest.advanceTimersByTime(5000)
  expect(fixes).toHaveLength(0)
  pip.returnToApp()
  jest.advanceTimersByTime(5000)
  expect(fixes).toHaveLength(5)
  off()
  jest.useRealTimers()
})
