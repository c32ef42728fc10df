import {NavigationRouteContext} from '@react-navigation/native'
import {act, fireEvent, render, screen} from '@testing-library/react'
import {AxiosError, type InternalAxiosRequestConfig} from 'axios'
import {sessionBegins} from '@/api/client/session'
import type {TextKey} from '@/i18n'
import {answer, useQuestions} from '@/platform/dialogs'
import {Button} from '../buttons/Button'
import {SuccessPulse} from './SuccessPulse'
import {useSending} from './useSending'

beforeEach(() => jest.useFakeTimers())
afterEach(() => jest.useRealTimers())

const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms))

type Props = {
  work(): Promise<string>
  refusal?: TextKey
  onRefused?(): void
  onDone?(result?: string): void
}

function Form({work, onRefused = () => {}, refusal, onDone}: Props) {
  const {send, sending} = useSending()
  return (
    <Button
      label="Save"
      busy={!!sending}
      onPress={() => send('save', refusal ?? onRefused, work).then(onDone)}
    />
  )
}

it('marks a success for a moment, while the form neither waits nor sends again', async () => {
  const work = jest.fn(async () => 'saved')
  const onDone = jest.fn()
  render(<Form work={work} onDone={onDone} />)
  const {container: over} = render(<SuccessPulse />)
  fireEvent.click(screen.getByRole('button'))
  await pass(400)
  expect(over.firstChild).not.toBeNull()
  expect(screen.getByRole('button', {busy: false})).toBeTruthy()
  fireEvent.click(screen.getByRole('button'))
  expect(onDone).not.toHaveBeenCalled()
  await pass(400)
  expect(over.firstChild).toBeNull()
  expect(onDone).toHaveBeenCalledWith('saved')
  expect(work).toHaveBeenCalledTimes(1)
})

it('marks no refusal, after which the form can be sent again', async () => {
  const work = jest.fn(async () => Promise.reject(new Error('No')))
  const onRefused = jest.fn()
  render(<Form work={work} onRefused={onRefused} />)
  const {container: over} = render(<SuccessPulse />)
  for (const times of [1, 2]) {
    fireEvent.click(screen.getByRole('button'))
    await pass(400)
    expect(over.firstChild).toBeNull()
    expect(onRefused).toHaveBeenCalledTimes(times)
  }
})

it('tells that the sign-in is missing when the session has ended meanwhile', async () => {
  const work = async () => {
    sessionBegins(2)
    throw new Error('No')
  }
  render(<Form work={work} />)
  fireEvent.click(screen.getByRole('button'))
  await pass(400)
  expect(useQuestions.getState().waiting).toMatchObject([
    {message: 'Bạn đã bị đăng xuất. Đăng nhập rồi làm lại nhé.'},
  ])
})

it('doubts no save because of an earlier one in another window over the same screen', async () => {
  const failing = (config: object) => async () => {
    const request = {method: 'put', ...config} as InternalAxiosRequestConfig
    throw new AxiosError('No', AxiosError.ERR_NETWORK, request)
  }
  const titles: string[] = []
  for (const work of [failing({}), failing({isOffline: true})]) {
    const route = {key: 'trips', name: 'GpsTrips'}
    const {unmount} = render(
      <NavigationRouteContext value={route}>
        <Form refusal="common.save_failed" work={work} />
      </NavigationRouteContext>,
    )
    fireEvent.click(screen.getByRole('button'))
    await pass(400)
    const question = useQuestions.getState().waiting.at(-1)
    if (question) act(() => answer(question))
    titles.push(question?.title ?? '')
    unmount()
  }
  expect(titles).toEqual([
    'Chưa chắc đã lưu, nội dung đã nhập vẫn còn',
    'Chưa lưu được, nội dung đã nhập vẫn còn',
  ])
})
