import {CommonActions} from '@react-navigation/native'
import {act, fireEvent, screen, waitFor} from '@testing-library/react'
import {useAppAlertStore} from '@/platform/dialogs/alert'
import {Elsewhere, field, openScreen, press, reply, type} from '../../../../test/screens'
import {answering, late, ok} from '../../../../test/server'
import FeedbackScreen from './FeedbackScreen'

const server = answering(() => ({'post /feedback': {status: 201, data: {data: null}}}))

const send = () => screen.getByRole('button', {name: 'Gửi góp ý'})
const rate = (stars: number) => fireEvent.click(screen.getByRole('radio', {name: `${stars} / 5`}))

it('sends feedback as it was typed, keeps it when refused, and asks whoever is happy for a review', async () => {
  server.answer({'post /feedback': {status: 422, data: {message: 'Dài quá.'}}})
  const prefilled = {initialLoai: 'khac', initialContent: '  123456789 '}
  const {routes} = await openScreen({Feedback: FeedbackScreen}, 'Feedback', prefilled)
  expect(send().getAttribute('aria-disabled')).toBe('true')
  type('Nội dung', '  1234567890 ')
  rate(3)
  rate(3)
  await press('Gửi góp ý')
  await reply('Dài quá.')
  expect(server.sent()).toEqual({loai: 'khac', noi_dung: '  1234567890 ', rating: null})
  expect(field('Nội dung').value).toBe('  1234567890 ')

  server.answer({'post /feedback': ok({data: null})})
  rate(4)
  await press('Gửi góp ý')
  await reply('Cảm ơn!', 'OK')
  expect(server.sent()).toMatchObject({rating: 4})
  await waitFor(() => expect(routes()).toEqual(['Home']))
  await waitFor(() => expect(useAppAlertStore.getState().title).toBe('Cảm ơn bạn đã dùng Tarquel'))
})

it('takes no other screen away when the thanks come after it was left', async () => {
  const slow = late()
  server.answer({'post /feedback': slow.answer})
  const {navigation, routes} = await openScreen(
    {Profile: Elsewhere, Feedback: FeedbackScreen},
    'Profile',
  )
  await act(async () => navigation.dispatch(CommonActions.navigate('Feedback')))
  type('Nội dung', '1234567890')
  await press('Gửi góp ý')
  await act(async () => navigation.goBack())
  await act(async () => slow.give(ok({data: null})))
  await reply('Cảm ơn!', 'OK')
  expect(routes()).toEqual(['Home', 'Profile'])
})
