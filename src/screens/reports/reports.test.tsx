import {act, fireEvent, screen, waitFor} from '@testing-library/react'
import {useI18nStore} from '@/i18n'
import {simulatedPhone} from '@/platform/simulated/phone'
import {usMarket} from '../../../test/regions'
import {Elsewhere, openScreen, press, reply} from '../../../test/screens'
import {answering, failed, late, ok} from '../../../test/server'
import ReportsScreen from './ReportsScreen'

const vios = {id: 7, ten: 'Vios', is_default: true, created_at: '2025-02-15T08:00:00Z'}
const rebel = {id: 8, ten: 'Rebel', market: usMarket}

const month = (start: string, end: string, total_cost: number, more = {}) =>
  ok({data: {period_start: start, period_end: end, summary: {total_cost}, ...more}})
const year = (more = {}) =>
  ok({data: {years: [2024, 2025, 2026], vehicle: {ten: 'Vios'}, total_cost: 6_200_000, ...more}})

const server = answering(() => ({
  'get /vehicles': ok({data: [vios, rebel]}),
  'get /vehicles/7/report': year(),
  'get /vehicles/8/report': year({total_cost: 165.68}),
  'get /vehicles/7/reports': ({params: {at = '2025-03-10'}}) =>
    at < '2025-03-01'
      ? month('2025-02-01', '2025-02-28', 400_000)
      : month('2025-03-01', '2025-03-31', 900_000),
}))

const open = (params?: object) =>
  openScreen(
    {Reports: ReportsScreen, RefuelsList: Elsewhere, Services: Elsewhere},
    'Reports',
    params,
  )
const choose = (tab: string) =>
  act(async () => fireEvent.click(screen.getByRole('tab', {name: tab})))

/** On the screen, not on the picture to share. */
const total = (text: string) => screen.findByText(text, {selector: 'div'})

it('keeps money and label of what it shows until something else has come', async () => {
  const {answer, give} = late()
  server.answer({'get /vehicles/8/reports': answer})
  await open({vehicleId: 7, period: 'month', at: '2025-03-10'})
  await screen.findByText('900.000đ')
  await press('Rebel')
  await choose('Quý')
  expect(screen.getByText('900.000đ')).toBeTruthy()
  expect(screen.getByText('03/2025')).toBeTruthy()

  await act(async () => give(month('2025-01-01', '2025-03-31', 91.5)))
  await screen.findByText('$91.50')
  expect(screen.getByText('Quý 1 - 2025')).toBeTruthy()
})

it('goes back beyond the day on which the car was entered, to its first record', async () => {
  await open({vehicleId: 7, period: 'month', at: '2025-02-10'})
  await screen.findByText('400.000đ')
  await press('01/2025')
  await waitFor(() =>
    expect(server.asked('get /vehicles/7/reports').at(-1)?.params.at).toBe('2025-01-01'),
  )
})

it('leads from a month that could not be loaded back to one that was seen', async () => {
  await open({vehicleId: 7, period: 'month', at: '2025-03-10'})
  await screen.findByText('900.000đ')
  server.answer({'get /vehicles/7/reports': failed})
  await press('02/2025')
  await screen.findByText('Không tải được dữ liệu')
  expect(screen.getByText('02/2025')).toBeTruthy()
  await press('03/2025')
  await screen.findByText('900.000đ')
})

it('still offers every year after a tap on the vehicle that is shown', async () => {
  await open({vehicleId: 7})
  await total('6.200.000đ')
  await press('Vios')
  await press(/^Năm: /)
  const years = screen.getAllByRole('radio').map(({textContent}) => textContent)
  expect(years).toEqual(['2026', '2025', '2024'])
})

it('shows the vehicle that a navigation names, also when the one before named the same', async () => {
  const {navigation} = await open({vehicleId: 7})
  await total('6.200.000đ')
  await press('Rebel')
  await total('$165.68')
  await act(async () => navigation.navigate('Reports', {vehicleId: 7}))
  await total('6.200.000đ')
})

it('writes how much of the year is over as its reader does', async () => {
  server.answer({
    'get /vehicles/7/report': year({spend_forecast: {total: 9_000_000, pct_elapsed: 24.7}}),
  })
  await open({vehicleId: 7})
  await screen.findByText('Tính theo mức chi đến nay (đã qua 24,7% năm)')
})

it('opens the year that is running where the car is', async () => {
  jest.useFakeTimers({now: new Date('2027-01-01T09:00:00+07:00'), advanceTimers: true})
  const california = {...usMarket, timezone: 'America/Los_Angeles'}
  server.answer({'get /vehicles': ok({data: [{...rebel, market: california}]})})
  await open()
  await total('$165.68')
  expect(server.asked('get /vehicles/8/report').map(({params}) => params.nam)).toEqual([2026])
  jest.useRealTimers()
})

it('shows the report of a sold car that a notice leads to, and no other car’s', async () => {
  const city = {id: 5, ten: 'City', is_sold: true, market: usMarket}
  server.answer({
    'get /vehicles/5': ok({data: city}),
    'get /vehicles/5/report': year(),
    'get /vehicles/5/reports': month('2025-03-01', '2025-03-31', 91.5),
  })
  await open({vehicleId: 5, period: 'month', at: '2025-03-01'})
  await screen.findByText('$91.50')
  screen.getByRole('button', {name: 'City', pressed: true})
  expect(server.asked('get /vehicles/7/')).toEqual([])
})

it('says so when no picture can be made, and makes one at the next try', async () => {
  const {operations} = simulatedPhone
  operations.fail('sharing.svgToPng', {error: new Error('No picture'), times: 1})
  await open({vehicleId: 7})
  await total('6.200.000đ')
  await press('Chia sẻ báo cáo')
  await reply('Không chia sẻ được báo cáo, thử lại sau')
  const button = screen.getByRole<HTMLButtonElement>('button', {name: 'Chia sẻ báo cáo'})
  expect(button.ariaDisabled).not.toBe('true')
  operations.forgetCalls()
  await press('Chia sẻ báo cáo')
  expect(operations.calls('sharing.svgToPng')).toHaveLength(1)
})

it('names the categories in the user’s language', async () => {
  await act(() => useI18nStore.getState().setLang('en'))
  const by_category = {Lốp: 6_750_000, Xăng: 5_000_000, 'Bảo dưỡng': 300_000, 'Gửi xe': 1}
  server.answer({'get /vehicles/7/report': year({by_category})})
  await open({vehicleId: 7})
  await screen.findByLabelText('Tires 56%, Petrol 41%, Maintenance 2%, Gửi xe 0%')
  await act(() => useI18nStore.getState().setLang('vi'))
})

it('leads from what a vehicle’s services cost to that vehicle’s services', async () => {
  const {navigation} = await open({vehicleId: 8})
  await total('$165.68')
  await press(/^Khoản khác/)
  expect(navigation.getCurrentRoute()?.params).toMatchObject({params: {vehicleId: 8}})
})

it('calls an electric car’s fuel charging, and leads to where it is logged', async () => {
  server.answer({
    'get /vehicles': ok({data: [{...vios, fuel_type: 'Điện'}]}),
    'get /vehicles/7/report': year({
      total_refuel_cost: 1_846_700,
      total_refuels: 9,
      total_liters: 0,
    }),
  })
  const {navigation} = await open()
  await total('6.200.000đ')
  expect(document.body.textContent).not.toMatch(/xăng|nhiên liệu|tiêu hao/i)
  await press(/^Tiền sạc.*1\.846\.700đ.*9 lần sạc$/)
  expect(navigation.getCurrentRoute()).toMatchObject({
    name: 'Services',
    params: {params: {vehicleId: 7}},
  })
})
