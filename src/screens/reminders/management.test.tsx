import {CommonActions} from '@react-navigation/native'
import {act, fireEvent, screen, waitFor} from '@testing-library/react'
import {changed} from '@/api/cache/changes'
import {translate} from '@/i18n'
import {useQuestions} from '@/platform/dialogs'
import {simulatedPhone} from '@/platform/simulated/phone'
import {usMarket} from '../../../test/regions'
import {Elsewhere, openScreen, press, reply, type} from '../../../test/screens'
import {answering, failed, late, ok} from '../../../test/server'
import QuanLyScreen from './QuanLyScreen'

const vios = {id: 7, ten: 'Vios', is_default: true}
const rebel = {id: 8, ten: 'Rebel', market: usMarket}
const row = (id: number, hang_muc: string, more: object = {}) => ({
  reminder: {id, hang_muc, loai: 'bao_duong', che_do: 'chu_ky', is_active: true, ...more},
  eval: {status: 'ok', remaining_days: 30},
})

const server = answering(() => ({
  'get /vehicles': ok({data: [vios, rebel]}),
  'get /vehicles/7/reminders': ok({data: [row(1, 'Thay nhớt')]}),
  'get /vehicles/8/reminders': ok({data: [row(2, 'Thay lốp', {interval_km: 16_093})]}),
  'get /vehicles/7/health': ok({data: {health_score: '72'}}),
  'get /vehicles/8/health': ok({data: {}}),
  'get /vehicles/7/health/history': ok({data: []}),
  'get /vehicles/8/health/history': ok({data: []}),
}))

const open = (params?: object) =>
  openScreen(
    {
      Management: QuanLyScreen,
      AddReminder: Elsewhere,
      EditReminder: Elsewhere,
      AddService: Elsewhere,
    },
    'Management',
    params,
  )

const paramsOf = ({navigation}: Awaited<ReturnType<typeof open>>) =>
  navigation.getCurrentRoute()?.params

describe('the reminders of a vehicle', () => {
  it('marks work as done, and asks anew for all that this changes', async () => {
    server.answer({'post /reminders/1/done': failed})
    await open()
    await screen.findByText('Thay nhớt')
    const asked = () => server.asked('get /vehicles/7/reminders').length
    await press('Đánh dấu đã làm')
    type('ODO lúc làm (km)', '45300')
    await press('Xác nhận')
    await reply('Không lưu được lời nhắc.')
    server.answer({'post /reminders/1/done': ok({data: {}})})
    const before = asked()
    await press('Xác nhận')
    expect(server.changes()).toHaveLength(2)
    expect(server.sent()).toEqual({
      last_done_odo: 45_300,
      last_done_date: expect.stringMatching(/^\d{4}-\d\d-\d\d$/),
    })
    await waitFor(() => expect(asked()).toBe(before + 1))
  })

  it('says how far off the next of a group is, also to those who see no colours', async () => {
    const due = {status: 'toi_han', remaining_km: 0}
    server.answer({
      'get /vehicles/7/reminders': ok({
        data: [{...row(1, 'Thay nhớt', {category: 'oil'}), eval: due}],
      }),
    })
    await open()
    await screen.findByRole('button', {name: /^Nhớt \(1\).*Đã đến hạn$/})
  })

  it('renews a paper by one year, also when answers are lost and the user tries again', async () => {
    const paper = {loai: 'dang_kiem', che_do: 'ngay_co_dinh', due_date: '2098-03-10'}
    server.answer({
      'get /vehicles/7/reminders': () => ok({data: [row(1, 'Đăng kiểm', paper)]}),
      'post /reminders/1/done': ({data}) => {
        paper.due_date = JSON.parse(data).last_done_date
        return ok({data: {}})
      },
    })
    const renew = async () => {
      await press('Gia hạn')
      await press('Xác nhận')
    }
    await open()
    await screen.findByText('Đến hạn: 10/03/2098')
    for (const _ of [1, 2]) simulatedPhone.network.answerNext('lost')
    await renew()
    await reply('Chưa chắc đã xong')
    await screen.findByText('Đến hạn: 10/03/2099')
    await renew()
    expect(server.changes()).toHaveLength(3)
    expect(paper.due_date).toBe('2099-03-10')
    await renew()
    expect(paper.due_date).toBe('2100-03-10')
  })

  it('confirms the ticked estimates and removes the others', async () => {
    const guessed = [3, 4, 5].map(id => row(id, `Việc ${id}`, {cho_xac_nhan: 1}))
    server.answer({'get /vehicles/7/reminders': ok({data: guessed})})
    await open()
    fireEvent.click(await screen.findByText('3 mốc ước tính'))
    await act(async () => fireEvent.click(screen.getByRole('checkbox', {name: 'Việc 4'})))
    const list = late()
    server.answer({
      'delete /reminders/4': () => {
        server.answer({'get /vehicles/7/reminders': list.answer})
        return ok({data: null})
      },
    })
    await press('Xác nhận (2)')
    expect(server.changes()).toEqual([
      'post /vehicles/7/reminders/confirm-all',
      'delete /reminders/4',
    ])
    expect(server.bodies()[0]).toEqual({ids: [3, 5]})
    // What was unticked doesn't come back while the list is read again.
    expect(screen.queryByRole('checkbox', {name: 'Việc 4'})).toBeNull()
    await act(async () => list.give(ok({data: [row(3, 'Việc 3'), row(5, 'Việc 5')]})))
    expect(screen.queryByRole('checkbox')).toBeNull()
  })

  it('removes no estimate that another phone has confirmed since', async () => {
    const guessed = [3, 4].map(id => row(id, `Việc ${id}`, {cho_xac_nhan: 1}))
    server.answer({'get /vehicles/7/reminders': ok({data: guessed})})
    await open()
    fireEvent.click(await screen.findByText('2 mốc ước tính'))
    for (const name of ['Việc 3', 'Việc 4']) {
      await act(async () => fireEvent.click(screen.getByRole('checkbox', {name})))
    }
    const confirmed = [row(3, 'Việc 3'), ...guessed.slice(1)]
    server.answer({'get /vehicles/7/reminders': ok({data: confirmed})})
    await press('Bỏ các mốc này')
    await reply(translate('reminders.confirmed_elsewhere'))
    expect(server.changes()).toEqual(['delete /reminders/4'])
  })

  it('keeps what was unticked when that fails, so that the next try means the same', async () => {
    const guessed = [3, 4].map(id => row(id, `Việc ${id}`, {cho_xac_nhan: 1}))
    server.answer({
      'get /vehicles/7/reminders': ok({data: guessed}),
      'post /vehicles/7/reminders/confirm-all': failed,
      'delete /reminders/4': failed,
    })
    await open()
    fireEvent.click(await screen.findByText('2 mốc ước tính'))
    const tick = screen.getByRole('checkbox', {name: 'Việc 4'})
    await act(async () => fireEvent.click(tick))
    await press('Xác nhận (1)')
    await reply('Không tải được lời nhắc.')
    expect(tick.getAttribute('aria-checked')).toBe('false')
  })

  it('offers the usual ones where there are none, which a failed load never looks like', async () => {
    server.answer({'get /vehicles/7/reminders': failed})
    await open()
    await screen.findByText('Không tải được lời nhắc.')
    expect(screen.queryByText('Chưa có lời nhắc nào')).toBeNull()
    server.answer({
      'get /vehicles/7/reminders': ok({data: []}),
      'post /vehicles/7/reminders/seed': ok({data: {created: 14}}),
    })
    await press('Thử lại')
    const create = await screen.findByRole('button', {name: 'Tạo lời nhắc mặc định'})
    await act(async () => {
      fireEvent.click(create)
      fireEvent.click(create)
    })
    await reply('Đã tạo lời nhắc', 'OK')
    expect(server.changes()).toEqual(['post /vehicles/7/reminders/seed'])
  })

  it('shows the usual ones that another phone has created, and claims none for itself', async () => {
    server.answer({
      'get /vehicles/7/reminders': ok({data: []}),
      'post /vehicles/7/reminders/seed': () => {
        server.answer({'get /vehicles/7/reminders': ok({data: [row(1, 'Thay nhớt')]})})
        return ok({data: {created: 0}})
      },
    })
    await open()
    await screen.findByText('Chưa có lời nhắc nào')
    await press('Tạo lời nhắc mặc định')
    await screen.findByText('Thay nhớt')
    expect(useQuestions.getState().waiting).toEqual([])
  })

  it('hands a suggestion to the form with its mode', async () => {
    const suggestion = {hang_muc: 'Bảo hiểm', loai: 'bao_hiem', che_do: 'ngay_co_dinh'}
    server.answer({
      'get /vehicles/7/reminders': ok({data: [], meta: {suggestions: [suggestion]}}),
    })
    const opened = await open()
    await screen.findByRole('button', {name: 'Gợi ý thêm (1)'})
    await press('Gợi ý thêm (1)')
    await press('Bảo hiểm')
    expect(paramsOf(opened)).toEqual({vehicleId: 7, ...suggestion})
  })

  it('goes on to another vehicle when the one it was opened for is deleted', async () => {
    await open({tab: 0, vehicleId: 8, _ts: 1})
    await screen.findByText('Thay lốp')
    server.answer({'get /vehicles': ok({data: [vios]}), 'get /vehicles/8/reminders': {status: 404}})
    await act(async () => changed('vehicle'))
    await screen.findByText('Thay nhớt')
  })

  it('speaks the units of the vehicle it was opened for', async () => {
    await open({tab: 0, vehicleId: 8, _ts: 1})
    await screen.findByText('Mỗi 10,000 mi')
  })
})

it('shows the part that it was last opened for', async () => {
  const {navigation} = await open({tab: 1, vehicleId: 8, _ts: 1})
  const again = (params: object) =>
    act(async () => navigation.dispatch(CommonActions.navigate('Management', params)))
  const shown = () => screen.getByRole('tab', {selected: true}).textContent
  expect(shown()).toBe('Sức khoẻ xe')
  await screen.findByText('72')
  await act(async () => fireEvent.click(screen.getByRole('tab', {name: 'Lời nhắc'})))
  expect(shown()).toBe('Lời nhắc')
  await again({tab: 2, _ts: 2})
  expect(shown()).toBe('Lời nhắc')
  await again({tab: 1, _ts: 3})
  expect(shown()).toBe('Sức khoẻ xe')
})
