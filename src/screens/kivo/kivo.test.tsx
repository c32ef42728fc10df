import {QueryClientProvider} from '@tanstack/react-query'
import {act, fireEvent, render, renderHook, screen, waitFor} from '@testing-library/react'
import type {ReactNode} from 'react'
import {queryClient} from '@/api/cache/queryClient'
import {useI18nStore} from '@/i18n'
import {useKivoAgentStore} from '@/kivo/store'
import {navigationRef} from '@/navigation/ref'
import {simulatedPhone} from '@/platform/simulated/phone'
import {useFirstLook} from '@/screens/home/firstLook'
import {useAuthStore} from '@/stores/auth'
import {useSelectedVehicleStore} from '@/stores/selectedVehicle'
import {callsFor, says} from '../../../test/kivo'
import {openScreen, press, type} from '../../../test/screens'
import {answering, late, ok} from '../../../test/server'
import {useHint} from './button/Hint'
import {KivoFloatingButton} from './button/KivoFloatingButton'
import {KivoChatScreen} from './KivoChatScreen'
import {describeProgressStage} from './progress'
import {useKivoSummary} from './useKivoSummary'
import {useMoodText} from './useMoodText'

const {speech} = simulatedPhone
const vios = {id: 7, ten: 'Vios', is_default: true}

const server = answering(() => ({
  'get /vehicles': ok({data: [{id: 8, ten: 'Rebel'}, vios]}),
  'get /vehicles/7/health': ok({data: {score: {total: 82}}}),
  'get /obd2/sessions/recent': ok({data: []}),
  'get /obd2/sessions/history': ok({data: []}),
  'post /ai/kivo/chat': ok(says('Chào **bạn**')),
}))
beforeEach(() => {
  useAuthStore.setState({token: 't1'})
  useFirstLook.setState({isOver: true})
  speech.settings.setState(speech.settings.getInitialState())
  speech.voice.setState(speech.voice.getInitialState())
})
afterEach(() => {
  useAuthStore.setState({token: null})
  useSelectedVehicleStore.setState({selectedVehicleId: null})
  useKivoAgentStore.getState().dispose()
})

const words = () =>
  useKivoAgentStore
    .getState()
    .uiMessages.slice(1)
    .map(({text}) => text)
const said = () => speech.voice.getState().said.map(({text, language}) => `${language} ${text}`)
const cached = ({children}: {children: ReactNode}) => (
  <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>
)

/** As by a screen reader or a key, for which nothing has to be pulled out first. */
async function openPopover() {
  render(<KivoFloatingButton />, {wrapper: cached})
  await screen.findByRole('button', {name: /^Kivo\./})
  await press(/^Kivo\./)
  await screen.findByRole('dialog', {name: 'Kivo'})
  await waitFor(() => expect(speech.settings.getState().listening).toBe(true))
}

it('leaves the phone to Home at a start, and comes when that is drawn', async () => {
  useFirstLook.setState({isOver: false})
  render(<KivoFloatingButton />, {wrapper: cached})
  await waitFor(() => expect(server.asked('get /vehicles')).toHaveLength(1))
  expect(screen.queryByRole('button')).toBeNull()
  act(() => useFirstLook.setState({isOver: true}))
  // Another vehicle may be linked, and in danger.
  await screen.findByRole('button', {name: /^Kivo\. Vios đang ổn/})
})

it('knows only vehicles of the account, whatever was remembered', async () => {
  useSelectedVehicleStore.setState({selectedVehicleId: 99})
  await openPopover()
  act(() => speech.say('xe tôi sức khoẻ thế nào'))
  expect(await screen.findByText(/82\/100/)).toBeTruthy()
  expect(server.asked('get /vehicles/99')).toEqual([])
})

it('introduces itself once, to a driver who has had a look at Home', async () => {
  const {result, rerender} = renderHook(useHint, {initialProps: true})
  const goTo = (isAtHome: boolean) => act(async () => rerender(isAtHome))
  await goTo(true)
  expect(result.current.isShown).toBe(false)
  await goTo(false)
  await goTo(true)
  expect(result.current.isShown).toBe(true)
  act(() => result.current.dismiss())
  await goTo(false)
  await goTo(true)
  expect(result.current.isShown).toBe(false)
})

function stand(name: string) {
  jest.spyOn(navigationRef, 'isReady').mockReturnValue(true)
  jest.spyOn(navigationRef, 'getCurrentRoute').mockReturnValue({key: name, name})
}

/** The first tap of a finger pulls the button out, the second opens what it stands for. */
async function tap() {
  const button = screen.getByRole('button', {name: /^Kivo\./})
  await act(async () => {
    fireEvent.mouseDown(button, {buttons: 1})
    fireEvent.mouseUp(button)
    fireEvent.click(button)
  })
}

it('goes back to the edge when the screen changes, where it would cover a field', async () => {
  stand('Dashboard')
  const {rerender} = render(<KivoFloatingButton />, {wrapper: cached})
  await screen.findByRole('button', {name: /^Kivo\./})
  await tap()
  stand('AddRefuel')
  await act(async () => rerender(<KivoFloatingButton />))
  await tap()
  expect(screen.queryByRole('dialog')).toBeNull()
  await tap()
  await screen.findByRole('dialog', {name: 'Kivo'})
  jest.restoreAllMocks()
})

it('comes out for its introduction, so that one tap opens it', async () => {
  await simulatedPhone.stores.kv.remove('kivo_floating_coachmark_seen')
  stand('Dashboard')
  const {rerender} = render(<KivoFloatingButton />, {wrapper: cached})
  await screen.findByRole('button', {name: /^Kivo\./})
  for (const name of ['Stats', 'Dashboard']) {
    stand(name)
    await act(async () => rerender(<KivoFloatingButton />))
  }
  await screen.findByRole('status')
  await press(/^Kivo\./)
  await screen.findByRole('dialog', {name: 'Kivo'})
  jest.restoreAllMocks()
})

it('sends no question whose sheet was closed', async () => {
  await openPopover()
  // It has heard the words, but not yet that they were all.
  speech.settings.setState({listening: false})
  act(() => speech.say('xoá xe của tôi'))
  speech.settings.setState({listening: true})
  expect(screen.getByText('xoá xe của tôi')).toBeTruthy()
  await press('Đóng')
  expect(speech.settings.getState().listening).toBe(false)
  expect(words()).toEqual([])
})

it('reads out the answer to a spoken question only', async () => {
  await openScreen({KivoChat: KivoChatScreen}, 'KivoChat')
  type('Nhắn cho Kivo', ' kể chuyện ')
  await press('Gửi')
  await screen.findByText('Chào **bạn**')
  await press('Nhập bằng giọng nói')
  await waitFor(() => expect(speech.settings.getState().listening).toBe(true))
  act(() => speech.say('kể nữa đi'))
  await waitFor(() => expect(said()).toEqual(['vi-VN Chào bạn']))
  expect(words()).toEqual(['kể chuyện', 'Chào **bạn**', 'kể nữa đi', 'Chào **bạn**'])
  await press(/Kivo đang nói/)
  expect(speech.voice.getState().speaking).toBe(false)
})

it('hears and reads out the language of the app', async () => {
  await useI18nStore.getState().setLang('en')
  await openScreen({KivoChat: KivoChatScreen}, 'KivoChat')
  await press('Voice input')
  await waitFor(() => expect(speech.settings.getState().listening).toBe(true))
  expect(simulatedPhone.operations.calls('speech.listen').at(-1)?.args).toEqual(['en-US'])
  act(() => speech.say('tell me a story'))
  await waitFor(() => expect(said()).toEqual(['en-US Chào bạn']))
  await act(() => useI18nStore.getState().setLang('vi'))
})

it('takes another screen over its question for no answer', async () => {
  const turns = [callsFor(['odometer.create', {odometer: 15234}]), says('Đã lưu')]
  server.answer({'post /ai/kivo/chat': () => ok(turns.shift())})
  const {navigation} = await openScreen({KivoChat: KivoChatScreen, Other: () => null}, 'KivoChat')
  type('Nhắn cho Kivo', 'ghi odo 15234')
  await press('Gửi')
  await screen.findByText('Kivo muốn ghi dữ liệu')
  await act(async () => navigation.navigate('Other'))
  expect(screen.queryByText('Kivo muốn ghi dữ liệu')).toBeNull()
  await act(async () => navigation.goBack())
  await screen.findByText('Kivo muốn ghi dữ liệu')
  await press('Đồng ý')
  await screen.findByText('Đã lưu')
  expect(server.asked('post /vehicles/7/odometer')).toHaveLength(1)
})

it('saves nothing that the user declines', async () => {
  const turns = [callsFor(['odometer.create', {odometer: 15234}]), says('Không ghi gì')]
  server.answer({'post /ai/kivo/chat': () => ok(turns.shift())})
  await openScreen({KivoChat: KivoChatScreen}, 'KivoChat')
  type('Nhắn cho Kivo', 'ghi odo 15234')
  await press('Gửi')
  await screen.findByText('Ghi số công-tơ-mét: 15234 km (Vios, hôm nay).')
  await press('Huỷ')
  await screen.findByText('Không ghi gì')
  expect(server.asked('post /vehicles/7/odometer')).toEqual([])
})

it('rates an answer once, with a note if there is one', async () => {
  await openScreen({KivoChat: KivoChatScreen}, 'KivoChat')
  await press('Xe tôi sức khoẻ thế nào?')
  expect(screen.queryByText('Ghi công-tơ-mét xe tôi')).toBeNull()
  await screen.findByText(/82\/100/)
  await press('Sai')
  type(/^Ghi chú/, '  ')
  await press('Một phần đúng')
  expect(screen.getByText('🟡 Đã chấm điểm')).toBeTruthy()
  expect(screen.queryByRole('button', {name: 'Đúng'})).toBeNull()
  expect(server.sent()).toEqual({request_id: expect.any(String), rating: 'partial'})
})

it('has no mood before all that it knows has come', async () => {
  const history = late()
  server.answer({'get /obd2/sessions/history': history.answer})
  const {result} = renderHook(() => useKivoSummary(7), {wrapper: cached})
  await waitFor(() => expect(queryClient.getQueryData(['vehicles', 7, 'health'])).toBeTruthy())
  expect(result.current).toMatchObject({isLoading: true, mood: 'unknown'})
  history.give(ok({data: []}))
  await waitFor(() => expect(result.current).toMatchObject({isLoading: false, mood: 'happy'}))
})

it('says plainly that a car must not be driven', async () => {
  const organs = [{key: 'cooling', label: 'Làm mát', status: 'urgent', verdict: 'Quá nhiệt'}]
  server.answer({
    'get /vehicles/7/health': ok({data: {organs}}),
    'get /obd2/sessions/history': ok({data: []}),
  })
  const {result} = renderHook(() => useMoodText(7, useKivoSummary(7)), {wrapper: cached})
  await waitFor(() => expect(result.current).toMatch(/không nên chạy tiếp/))
})

it.each([
  [['vehicle.getSpeed', 'fuel.create'], 'Kivo đang chuẩn bị ghi dữ liệu...'],
  [['station.findNearby'], 'Kivo đang tìm vị trí gần bạn...'],
  [['knowledge.explainDTC'], 'Kivo đang đọc dữ liệu xe...'],
  [['expense.summary'], 'Kivo đang tra cứu dữ liệu...'],
  [[], 'Kivo đang xử lý...'],
])('says what the tools %j do', (toolNames, text) => {
  expect(describeProgressStage({phase: 'calling_tool', toolNames})).toBe(text)
})
