import {cleanup, screen, waitFor} from '@testing-library/react'
import type {Server} from '@/platform/simulated/network'
import {simulatedPhone} from '@/platform/simulated/phone'
import {openScreen, press, reply} from '../../../test/screens'
import {answering, failed, ok} from '../../../test/server'
import DossierScreen from './DossierScreen'

const vios = {id: 7, ten: 'Vios', bien_so: '51K-268.39', odo_hien_tai: 45_000}
const rows = Array.from({length: 7}, (_, id) => ({
  id,
  vehicle_id: 7,
  loai: 'lop',
  hang_muc: `Vá lốp ${id}`,
  chi_phi: 100_000,
  ngay: '2026-05-20',
}))
const insurance = {...rows[0], id: 90, loai: 'bao_hiem', hang_muc: 'Bảo hiểm', chi_phi: 6_300_000}
const meta = {current_page: 1, last_page: 1, total: 8, total_cost: 7_000_000}
const WARNING =
  'Ai có link cũng xem được dòng xe, đời xe, số ODO, điểm sức khoẻ và các lần bảo dưỡng, sửa chữa, thay lốp, đăng kiểm kèm chi phí.'
const LINK = 'https://example.com/s/abc'

const server = answering(() => ({
  'get /vehicles': ok({data: [vios]}),
  'get /vehicles/7': ok({data: vios}),
  'get /vehicles/7/health': ok({data: {health_score: 72}}),
  'get /services': ok({data: [insurance, ...rows], meta}),
  'post /vehicles/7/share-token': ok({data: {share_url: LINK}}),
}))

const open = (params?: object) => openScreen({Dossier: DossierScreen}, 'Dossier', params)
const lastShared = () => {
  const [share] = simulatedPhone.operations.calls('sharing.shareText').at(-1)?.args ?? []
  return (share as {text: string}).text
}

it('tells a buyer how it was looked after, and nothing else', async () => {
  await open({vehicleId: 7})
  await screen.findByText('Vá lốp 4')
  await screen.findByText('72/100')
  screen.getByText('700.000đ')
  screen.getByText('7')
  expect(screen.queryByText('Bảo hiểm')).toBeNull()
  expect(document.body.textContent).not.toMatch(/(^|\D)0 km/)
  await press('Chia sẻ tóm tắt')
  expect(lastShared()).toBe(
    'Xe: Vios (51K-268.39)\nODO: 45.000 km\nTổng chi bảo dưỡng: 700.000đ (7 lần)\nTarquel',
  )
  await press('Xem thêm 2 mục')
  screen.getByText('Vá lốp 6')
})

it('lists as many services as it counts', async () => {
  const page = (current_page: number) =>
    rows.map(row => ({...row, id: row.id + 7 * current_page, hang_muc: `Trang ${current_page}`}))
  server.answer({
    'get /services': ({params}) =>
      ok({data: page(params.page), meta: {...meta, current_page: params.page, last_page: 3}}),
  })
  await open({vehicleId: 7})
  await press('Xem thêm 16 mục')
  expect(screen.getAllByText('Trang 3')).toHaveLength(7)
})

it('says what a link shows before it is made, and knows it until it is switched off', async () => {
  let share_url: string | null = null
  server.answer({
    'get /vehicles/7': () => ok({data: vios, meta: {share_url}}),
    'post /vehicles/7/share-token': failed,
  })
  await open({vehicleId: 7})
  await screen.findByText('Vá lốp 4')
  const create = async () => {
    await press('Tạo link công khai cho người mua')
    await reply(WARNING, 'Tạo link')
  }
  await create()
  await reply('Không tạo được link chia sẻ.')

  const share: Server = ({data}) => {
    share_url = JSON.parse(data).enable ? LINK : null
    return ok({data: {share_url}})
  }
  server.answer({'post /vehicles/7/share-token': share})
  await create()
  await reply('Link sổ tay đã sẵn sàng', 'Sao chép')
  await screen.findByText('Đã sao chép link')
  expect(simulatedPhone.operations.calls('sharing.copyText').at(-1)?.args).toEqual([LINK])
  cleanup()

  await open({vehicleId: 7})
  await press('Chia sẻ kèm link')
  // As many as the page behind the link names.
  expect(lastShared()).toContain('7 lần bảo dưỡng, tổng chi 700.000đ')
  expect(lastShared()).toContain(LINK)
  server.answer({'post /vehicles/7/share-token': failed})
  await press('Tắt link')
  await reply('Tắt link chia sẻ?', 'Tắt link')
  await reply('Không tắt được link. Người có link vẫn xem được sổ tay.')
  server.answer({'post /vehicles/7/share-token': share})
  await press('Tắt link')
  await reply('Tắt link chia sẻ?', 'Tắt link')
  await screen.findByText('Chia sẻ tóm tắt')
  expect(share_url).toBeNull()
})

it('tells a failed load from an empty notebook, and tries again', async () => {
  server.answer({'get /services': failed})
  await open({vehicleId: 7})
  await screen.findByText(/^Không tải được dữ liệu/)
  server.answer({'get /services': ok({data: [], meta: {...meta, total: 0, total_cost: 0}})})
  await press('Thử lại')
  await screen.findByText('Chưa có lịch sử bảo dưỡng nào.')
})

it('opened for no vehicle, asks for none and leads back', async () => {
  const {routes} = await open()
  await screen.findByText('Không tải được dữ liệu')
  expect(server.asked('get /services')).toEqual([])
  await press('Quay lại')
  await waitFor(() => expect(routes()).toEqual(['Home']))
})
