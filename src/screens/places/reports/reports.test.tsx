import {act, cleanup, render, screen, waitFor} from '@testing-library/react'
import {useState} from 'react'
import {stationSuggestionApi} from '@/api/stationSuggestions'
import {Button} from '@/components/buttons/Button'
import {useAppAlertStore} from '@/platform/dialogs/alert'
import {simulatedPhone} from '@/platform/simulated/phone'
import {useSpeedLimitStore} from '@/stores/speedWarnings'
import {press, reply, type} from '../../../../test/screens'
import {answering, failed, ok} from '../../../../test/server'
import {ReportIssue} from './ReportIssue'

const server = answering(() => ({}))
const position = {lat: 10.77, lng: 106.69, heading: 0, speedKmh: 40}
const button = (at: typeof position | null) => <LiveMap position={at} />
function LiveMap(here: {position: typeof position | null}) {
  const [isOpen, setOpen] = useState(false)
  return (
    <>
      <Button label="Báo thông tin sai" onPress={() => setOpen(true)} />
      <ReportIssue {...here} isOpen={isOpen} onClose={() => setOpen(false)} />
    </>
  )
}
const sign = (limitKmh: number | null, lat: number | null = 10.77) =>
  act(() => useSpeedLimitStore.getState().set(limitKmh, false, 'sign', lat, lat && 106.69))
const said = () => useAppAlertStore.getState().title

beforeEach(() => useAppAlertStore.getState().hide())
afterEach(() => {
  cleanup()
  sign(null, null)
})

const choose = async (option: string) => {
  await press('Báo thông tin sai')
  await press(option)
}

it('reports the limit that the sign showed at the opening, with one that can be', async () => {
  render(button(position))
  await choose('Sai tốc độ giới hạn')
  expect(said()).toBe('Chỗ bạn đang đứng không có biển tốc độ giới hạn.')
  sign(50)
  await choose('Sai tốc độ giới hạn')
  sign(80, 10.9)
  type(/^Tốc độ đúng/, '201')
  await press('Báo sai')
  expect(server.changes()).toEqual([])
  type(/^Tốc độ đúng/, '60')
  await press('Báo sai')
  expect(server.sent()).toEqual({
    tile_key: 'w3gv7b',
    lat: 10.77,
    lng: 106.69,
    shown_maxspeed_kmh: 50,
    suggested_maxspeed_kmh: 60,
  })
})

it('keeps a station through a failed send, and sends it from where the car is by then', async () => {
  const {take, reencode} = simulatedPhone.pictures
  Object.assign(simulatedPhone.pictures, {
    take: async () => ({uri: 'full.jpg'}),
    reencode: async (uri: string) => `small ${uri}`,
  })
  const suggest = jest.spyOn(stationSuggestionApi, 'suggest').mockRejectedValueOnce(new Error())
  const {rerender} = render(button(position))
  await choose('Thêm cây xăng còn thiếu')
  await press('Gửi')
  await reply('Bạn chưa chụp hoặc chọn ảnh.')
  await press('Chụp/chọn ảnh')
  await reply('Chụp/chọn ảnh', 'Chụp ảnh')
  type('Tên cây xăng (không bắt buộc)', '  ')
  await press('Gửi')
  expect(said()).toBe('Không gửi được đề xuất. Thử lại sau nhé.')

  rerender(button(null))
  await press('Gửi')
  await reply('Chưa xác định được vị trí của bạn, thử lại sau nhé.')
  expect(suggest).toHaveBeenCalledTimes(1)
  suggest.mockResolvedValueOnce({} as never)
  rerender(button({...position, lat: 10.9}))
  await press('Gửi')
  expect(suggest).toHaveBeenLastCalledWith({
    lat: 10.9,
    lng: 106.69,
    name: null,
    photo: {uri: 'small full.jpg', type: 'image/jpeg', name: 'station.jpg'},
  })
  expect(screen.queryByRole('dialog')).toBeNull()
  Object.assign(simulatedPhone.pictures, {take, reencode})
})

it.each([
  ['Cảm ơn bạn, đã ghi nhận chỗ bắn tốc độ.', ok({})],
  ['Không gửi được báo cáo. Thử lại sau nhé.', failed],
])('reports a camera at once: %s', async (words, answer) => {
  server.answer({'post /speed-camera/report': answer})
  render(button(position))
  await choose('Báo chỗ bắn tốc độ')
  await waitFor(() => expect(said()).toBe(words))
  expect(server.sent()).toEqual({lat: 10.77, lng: 106.69})
})
