import {simulatedPhone} from '../phone'
import {holdBrowserBack} from './browserBack'

const browserGoesBack = () =>
  new Promise(resolve => {
    window.addEventListener('popstate', resolve, {once: true})
    window.history.back()
  })

it('takes the browser’s "back" for the phone’s, as long as the app goes back', async () => {
  const off = holdBrowserBack()
  let screens = 2
  const offBack = simulatedPhone.app.onBack(() => screens-- > 0)
  window.dispatchEvent(new Event('pointerdown'))
  await browserGoesBack()
  await browserGoesBack()
  expect([screens, window.history.state]).toEqual([0, 'phone'])
  await browserGoesBack()
  expect(window.history.state).toBeNull()
  offBack()
  off()
})
