import {act, cleanup, fireEvent, screen, waitFor} from '@testing-library/react'
import {changed} from '@/api/cache/changes'
import {queryClient} from '@/api/cache/queryClient'
import type {Market} from '@/region'
import {isEnabled} from '@/services/gps/cameras/speedCameraCheck'
import {WarningSync} from '@/services/gps/useWarningPreferences'
import {useAuthStore} from '@/stores/auth'
import {RegionSync, useFormat} from '@/stores/region'
import {useSpeedLimitDisplayStore} from '@/stores/speedWarnings'
import {usMarket} from '../../../../test/regions'
import {openScreen, press, reply} from '../../../../test/screens'
import {answering, failed, late, ok} from '../../../../test/server'
import {beginSession} from '../../../../test/session'
import DevicesScreen from './DevicesScreen'
import {formatLastSeen} from './lastSeen'
import NotificationSettingsScreen from './NotificationSettingsScreen'
import UnitsSettingsScreen from './UnitsSettingsScreen'
import {type Units, withDistance, withVolume} from './unitChoices'

const server = answering()

describe('signed-in devices', () => {
  const phone = {id: 1, device_name: 'Pixel', platform: 'android', is_current: true}
  const tablet = {id: 2, device_name: 'Tab', platform: 'android', is_current: false}
  const open = () => openScreen({Devices: DevicesScreen}, 'Devices')

  it('tells a failed load from no devices', async () => {
    server.answer({'get /device-sessions': failed})
    await open()
    await screen.findByText('Không tải được dữ liệu')
    expect(screen.queryByText('Chưa có thiết bị nào được ghi nhận.')).toBeNull()
    server.answer({'get /device-sessions': ok({data: []})})
    await press('Thử lại')
    await screen.findByText('Chưa có thiết bị nào được ghi nhận.')
  })

  it('signs out another phone, and says when that failed', async () => {
    server.answer({
      'get /device-sessions': ok({data: [phone, tablet]}),
      'delete /device-sessions/2': failed,
    })
    await open()
    await screen.findByText('Tab')
    await press('Đăng xuất')
    await reply('Đăng xuất thiết bị "Tab"?', 'Đăng xuất')
    await reply('Có lỗi xảy ra. Vui lòng thử lại.')
    screen.getByText('Tab')

    server.answer({
      'get /device-sessions': ok({data: [phone]}),
      'delete /device-sessions/2': ok({data: null}),
    })
    await press('Đăng xuất')
    await reply('Đăng xuất thiết bị "Tab"?', 'Đăng xuất')
    await waitFor(() => expect(screen.queryByText('Tab')).toBeNull())
    expect(screen.queryByRole('button', {name: /Đăng xuất/})).toBeNull()
  })

  it.each([
    [-300, 'Vừa xong'],
    [59, 'Vừa xong'],
    [60, '1 phút trước'],
    [3599, '59 phút trước'],
    [3600, '1 giờ trước'],
    [86_399, '23 giờ trước'],
    [45 * 86_400, '45 ngày trước'],
    [null, 'Chưa xác định'],
  ])('was seen %s seconds ago: "%s"', (seconds, text) => {
    jest.spyOn(Date, 'now').mockReturnValue(Date.parse('2026-03-15T05:00:00Z'))
    const time = seconds === null ? null : new Date(Date.now() - seconds * 1000).toISOString()
    expect(formatLastSeen(time)).toBe(text)
    jest.restoreAllMocks()
  })
})

describe('notification settings', () => {
  const path = '/profile/notification-settings'
  const open = () => openScreen({Settings: NotificationSettingsScreen}, 'Settings')
  const toggle = (name: RegExp) => fireEvent.click(screen.getByRole('switch', {name}))

  it('offers nothing to save before the record has come; the sign is this phone’s own', async () => {
    server.answer({[`get ${path}`]: failed})
    await open()
    await screen.findByText('Không tải được dữ liệu')
    expect(screen.queryByRole('switch')).toBeNull()
    expect(screen.queryByRole('button', {name: 'Lưu cài đặt'})).toBeNull()
    await press('Giữa')
    expect(useSpeedLimitDisplayStore.getState().position).toBe('center')
    expect(server.changes()).toEqual([])
  })

  it('warns as was chosen on another phone, before any screen shows it', async () => {
    const answerWith = (notify_speed_camera_warning: boolean) =>
      server.answer({[`get ${path}`]: ok({data: {notify_speed_camera_warning}})})
    answerWith(false)
    await openScreen({Nothing: WarningSync}, 'Nothing')
    await waitFor(async () => expect(await isEnabled()).toBe(false))
    answerWith(true)
    changed('notificationSettings')
    await waitFor(async () => expect(await isEnabled()).toBe(true))
  })

  it('sends the whole record, and switches this phone’s own warnings only once it is stored', async () => {
    server.answer({
      [`get ${path}`]: ok({data: {notify_reports: false, reminder_level: 'urgent'}}),
      [`put ${path}`]: failed,
    })
    await open()
    await screen.findByRole('switch', {name: /bắn tốc độ/})
    toggle(/bắn tốc độ/)
    await press('Lưu cài đặt')
    await reply('Không thể lưu cài đặt.')
    expect(await isEnabled()).toBe(true)

    server.answer({
      [`put ${path}`]: ({data}) => {
        server.answer({[`get ${path}`]: ok({data: JSON.parse(data)})})
        return ok({})
      },
    })
    await press('Lưu cài đặt')
    await reply('Đã lưu')
    expect(server.sent()).toEqual({
      notify_reminders: true,
      reminder_level: 'urgent',
      notify_reports: false,
      notify_driving_safety: true,
      notify_speed_limit_warning: true,
      notify_speed_camera_warning: false,
    })
    expect(await isEnabled()).toBe(false)
  })

  it('never shows what somebody else saved while the phone changed hands', async () => {
    await beginSession(1)
    const slow = late()
    server.answer({[`get ${path}`]: ok({data: {}}), [`put ${path}`]: slow.answer})
    await open()
    await screen.findByRole('switch', {name: /bắn tốc độ/})
    toggle(/bắn tốc độ/)
    await press('Lưu cài đặt')
    await beginSession(2)
    queryClient.clear()
    cleanup()

    await act(async () => slow.give(ok({})))
    server.answer({[`get ${path}`]: failed})
    await open()
    await screen.findByText('Không tải được dữ liệu')
  })
})

const Figure = () => useFormat().formatKm(1609.344)

const UnitsAndFigure = () => (
  <>
    <RegionSync />
    <Figure />
    <UnitsSettingsScreen />
  </>
)

describe('units', () => {
  const metric: Units = {distance: 'km', volume: 'L', economy: 'L100'}
  const american: Units = {distance: 'mi', volume: 'galUS', economy: 'mpgUS'}
  const british: Units = {distance: 'mi', volume: 'galUK', economy: 'mpgUK'}

  it.each([
    ['miles', withDistance(metric, 'mi'), 'mpgUS'],
    ['miles with British gallons', withDistance({...metric, volume: 'galUK'}, 'mi'), 'mpgUK'],
    ['kilometres', withDistance(british, 'km'), 'L100'],
    ['kilometres again', withDistance({...metric, economy: 'kmL'}, 'km'), 'kmL'],
    ['British gallons', withVolume(american, 'galUK'), 'mpgUK'],
    ['litres after British gallons', withVolume(british, 'L'), 'mpgUK'],
    ['gallons in a metric country', withVolume(metric, 'galUK'), 'L100'],
  ])('%s bring an economy that goes with them', (_, {economy}, expected) => {
    expect(economy).toBe(expected)
  })

  const inKm: Market = {
    ...usMarket,
    units: {distance: 'km', volume: 'L', consumption: 'l_per_100km', temperature: 'C'},
  }
  it.each([
    ['without a vehicle', []],
    ['with one', [{id: 1, ten: 'Civic'}]],
  ])('shows every figure of an account %s in the new units at once', async (_, vehicles) => {
    await beginSession()
    let market = inKm
    useAuthStore.setState({user: {id: 1, name: 'An', email: 'an@example.com', market}})
    server.answer({
      'get /vehicles': () => ok({data: vehicles.map(vehicle => ({...vehicle, market}))}),
      'put /profile/units': () => {
        market = usMarket
        return ok({data: {id: 1, name: 'An', email: 'an@example.com', market}})
      },
    })
    await openScreen({UnitsAndFigure}, 'UnitsAndFigure')
    await screen.findByText('1,609 km')
    await press('Dặm (mi)')
    await press('Gallon Mỹ')
    await press('Lưu')
    await reply('Đã lưu đơn vị.')
    expect(server.sent()).toEqual({
      distance_unit: 'mi',
      volume_unit: 'gal_us',
      consumption_unit: 'mpg_us',
    })
    screen.getByText('1,000 mi')
    expect(screen.getByRole('button', {name: 'Lưu'}).getAttribute('aria-disabled')).toBe('true')
  })
})
