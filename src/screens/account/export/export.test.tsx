import {screen, waitFor} from '@testing-library/react'
import {simulatedPhone} from '@/platform/simulated/phone'
import {useAuthStore} from '@/stores/auth'
import {openScreen, press, reply} from '../../../../test/screens'
import {answering, failed, late, ok} from '../../../../test/server'
import ExportDataScreen from './ExportDataScreen'

const {operations} = simulatedPhone

const vios = {id: 7, ten: 'Vios', service_logs: [{id: 1}, {id: 2}], reminders: [{id: 3}]}
const record = {
  vehicles: [vios, {id: 8, ten: 'Rebel'}],
  refuels: [{id: 4}],
  trips: [{id: 5, ghi_chu: 'Về quê'}],
  exported_at: '2026-03-15T05:00:00Z',
}
const bytes = (text: string) => Uint8Array.from(text, letter => letter.charCodeAt(0)).buffer
const TABLES = 'get /api/v1/account/export?format=csv'

const server = answering(() => ({'get /account/export': ok({data: record})}))

/** What the browser was given to save. */
const files: Blob[] = []
beforeEach(() => {
  files.length = 0
  operations.forgetCalls()
  URL.createObjectURL = file => {
    files.push(file as Blob)
    return '#'
  }
})

const textOf = (file: Blob | undefined) =>
  new Promise<string>(resolve => {
    const reader = new FileReader()
    reader.onload = () => resolve(String(reader.result))
    reader.readAsText(file ?? new Blob())
  })
const counts = () => screen.getAllByText(/^(\d+|—)$/).map(({textContent}) => textContent)

const openLoaded = async () => {
  await openScreen({ExportData: ExportDataScreen}, 'ExportData')
  await press('Tải dữ liệu')
  await screen.findByRole('button', {name: 'Chia sẻ / Lưu JSON'})
}

it('counts what it loaded, and shares all of it as it came', async () => {
  server.answer({'get /account/export': failed})
  await openScreen({ExportData: ExportDataScreen}, 'ExportData')
  expect(counts()).toEqual(['—', '—', '—', '—', '—'])
  await press('Tải dữ liệu')
  await reply('Không thể tải dữ liệu. Vui lòng thử lại.')

  server.answer({'get /account/export': ok({data: record})})
  await press('Tải dữ liệu')
  await waitFor(() => expect(counts()).toEqual(['2', '1', '2', '0', '1']))
  await press('Chia sẻ / Lưu JSON')
  await waitFor(() => expect(operations.calls('sharing.shareText')).toHaveLength(1))
  expect(operations.calls('sharing.shareText')[0]?.args).toEqual([
    {title: 'Xuất dữ liệu', text: JSON.stringify(record, null, 2)},
  ])

  await press('Tải lại')
  await waitFor(() => expect(counts()).toEqual(['—', '—', '—', '—', '—']))
  expect(server.asked('get')).toHaveLength(2)
})

it('shares as a file what is too long for a text', async () => {
  const long = {...record, refuels: Array.from({length: 5000}, (_, id) => ({id, ghi_chu: 'Đầy'}))}
  server.answer({'get /account/export': ok({data: long})})
  await openLoaded()
  await press('Chia sẻ / Lưu JSON')
  await waitFor(() => expect(files).toHaveLength(1))
  expect(JSON.parse(await textOf(files[0]))).toEqual(long)
  expect(operations.calls('sharing.shareText')).toEqual([])
})

it('shares the tables of the account that asked for them, and says when it can’t', async () => {
  useAuthStore.setState({token: 'mine'})
  await openLoaded()
  for (const answer of [{status: 500}, ok(bytes('<html>Sign in</html>'))]) {
    server.answer({[TABLES]: answer})
    await press('Tải CSV (mở bằng Excel)')
    await reply('Không thể tải dữ liệu. Vui lòng thử lại.')
    expect(files).toEqual([])
  }

  server.answer({[TABLES]: ok(bytes('PK'))})
  await press('Tải CSV (mở bằng Excel)')
  await waitFor(() => expect(files).toHaveLength(1))
  expect(server.asked(TABLES).at(-1)?.headers.Authorization).toBe('Bearer mine')

  const slow = late()
  server.answer({[TABLES]: slow.answer})
  await press('Tải CSV (mở bằng Excel)')
  await useAuthStore.getState().logout()
  slow.give(ok(bytes('PK')))
  await waitFor(() =>
    expect(screen.getByRole('button', {name: /^Tải CSV/}).getAttribute('aria-busy')).not.toBe(
      'true',
    ),
  )
  expect(files).toHaveLength(1)
})
