import {fireEvent, screen} from '@testing-library/react'
import {simulatedPhone} from '@/platform/simulated/phone'
import {persistFatalError} from '@/services/crashLog'
import {openScreen, reply} from '../../../../test/screens'
import AboutScreen from './AboutScreen'

it('lets whoever reports the last crash copy it', async () => {
  persistFatalError(Object.assign(new Error('Boom'), {stack: 'at wheel.ts'}), true)
  await openScreen({About: AboutScreen}, 'About')
  fireEvent.click(await screen.findByRole('button', {name: /^Xem lỗi gần nhất/}))
  await reply('Boom\n\nat wheel.ts', 'Sao chép')
  const [copied] = simulatedPhone.operations.calls('sharing.copyText')
  expect(copied?.args).toEqual(['Boom\n\nat wheel.ts'])
})
