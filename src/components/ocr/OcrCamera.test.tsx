import {act, fireEvent, render, screen} from '@testing-library/react'
import {type ComponentProps, useState} from 'react'
import {answer, useQuestions} from '@/platform/dialogs'
import {pause} from '@/platform/pause'
import {pictures} from '@/platform/pictures'
import {simulatedPhone} from '@/platform/simulated/phone'
import {RegionScope} from '@/stores/region'
import {usRegion} from '../../../test/regions'
import {press} from '../../../test/screens'
import OcrCamera from './OcrCamera'

const {operations, permissions, system} = simulatedPhone

const onResult = jest.fn()

beforeEach(() => {
  jest.clearAllMocks()
  operations.heal()
  permissions.settings.setState(permissions.settings.getInitialState())
})

afterEach(() => jest.useRealTimers())

type Props = Partial<ComponentProps<typeof OcrCamera>>

function Form(props: Props) {
  const [open, setOpen] = useState(true)
  return (
    <>
      <button type="button" aria-label="Open" onClick={() => setOpen(true)} />
      <OcrCamera visible={open} onClose={() => setOpen(false)} onResult={onResult} {...props} />
    </>
  )
}

const texts = () => screen.queryAllByRole('textbox').map(field => (field as HTMLInputElement).value)

async function pickPhoto(id: string | null) {
  system.prepare(id)
  await press('Chọn từ thư viện')
  await act(() => pause(0))
}

it('scans the dashboard until the reading is steady, and gives it to the form', async () => {
  jest.useFakeTimers()
  render(<Form />)
  await press('Quét trực tiếp')
  await act(() => jest.advanceTimersByTimeAsync(0))
  await act(() => jest.advanceTimersByTimeAsync(5000))
  expect(texts()).toEqual(['102.345'])
  await press('Xác nhận')
  expect(onResult.mock.calls).toEqual([['102345']])
})

it('explains a refused camera and stays where it was', async () => {
  permissions.reply('refuse')
  render(<Form />)
  await press('Quét trực tiếp')
  await act(() => pause(0))
  const [question] = useQuestions.getState().waiting
  if (!question) throw new Error('Nothing was explained')
  answer(question, question.buttons?.[1])
  expect(operations.calls('links.openSettings')[0]?.args).toEqual(['app'])
  expect(screen.getByRole('button', {name: 'Quét trực tiếp'})).toBeTruthy()
})

it('gives the receipt as the user corrected it', async () => {
  const onReceiptResult = jest.fn()
  render(<Form mode="receipt" onReceiptResult={onReceiptResult} />)
  await pickPhoto('receipt')
  expect(screen.getByRole('status').textContent).toContain('Đã đọc từ ảnh')
  fireEvent.change(screen.getByLabelText('Số lít (L)'), {target: {value: '25.4'}})
  await press('Xác nhận')
  expect(onReceiptResult.mock.calls).toEqual([
    [{tongTien: '595161', soLit: '25.4', ngayHd: expect.stringMatching(/^\d{4}-\d\d-\d\d$/)}],
  ])
  expect(onResult).not.toHaveBeenCalled()
})

it.each([
  [21_350, 'Đã đọc từ ảnh'],
  [undefined, 'Có thể đọc nhầm số'],
])('holds a receipt without a price against the pump price of %p', async (litrePrice, told) => {
  jest.spyOn(pictures, 'readText').mockResolvedValueOnce([{text: '100.000 đ\n4,684 L'}])
  render(<Form mode="receipt" litrePrice={litrePrice} />)
  await pickPhoto('receipt')
  expect(screen.getByRole('status').textContent).toContain(told)
  expect(texts()).toEqual(['100.000', '4,684'])
})

it.each([
  ['Nhớt 120.000\nCông 30.000\nCộng 150.000', 'Đã đọc từ ảnh'],
  ['Nhớt 120.000\nCông 30.000\nCộng 180.000', 'Có thể đọc nhầm số'],
])('asks for nothing but the total of a garage’s bill: %p', async (text, told) => {
  jest.spyOn(pictures, 'readText').mockResolvedValueOnce([{text}])
  render(<Form mode="bill" />)
  await pickPhoto('receipt')
  expect(screen.getByRole('status').textContent).toContain(told)
  expect(texts()).toHaveLength(1)
})

it('doubts an odometer below its last reading', async () => {
  render(<Form lastOdometer={102_400} />)
  await pickPhoto('odometer')
  expect(screen.getByRole('status').textContent).toContain('Có thể đọc nhầm số')
  expect(texts()).toEqual(['102.345'])
})

it.each([
  ['odo', 'ODO 102 345 km', ['63,594']],
  ['odo', 'ODO 102 345 mi', ['102,345']],
  ['odo', 'ODO 102 345\nkm/h mph', ['102,345']],
  ['receipt', 'So luong: 25,38 Lit\nDon gia: 23.450\nThanh tien: 595.161 d', ['', '6.705']],
  ['bill', 'Tổng cộng: 970.000', ['']],
  ['bill', 'Total $12,500.00', ['12,500']],
] as const)('fills a form in miles, gallons and dollars: %s, %j', async (mode, text, shown) => {
  jest.spyOn(pictures, 'readText').mockResolvedValueOnce([{text}])
  render(
    <RegionScope value={usRegion}>
      <Form mode={mode} lastOdometer={102_300} litrePrice={0.9} />
    </RegionScope>,
  )
  await pickPhoto('receipt')
  expect(texts()).toEqual(shown)
})

it('lets the user type what no picture gave', async () => {
  render(<Form />)
  await pickPhoto(null)
  await pickPhoto('car')
  expect(screen.getByRole('status').textContent).toContain('Không đọc được')
  await press('Chụp lại gần hơn (20-30 cm)')

  operations.fail('pictures.readText')
  await pickPhoto('odometer')
  fireEvent.change(screen.getByRole('textbox'), {target: {value: '102.400'}})
  await press('Xác nhận')
  expect(onResult.mock.calls).toEqual([['102400']])
})

it('turns the papers of a motorbike away', async () => {
  render(<Form mode="cavet" />)
  await pickPhoto('motorbike')
  expect(screen.getByRole('alert').textContent).toContain('cà vẹt xe máy')
  await press('Chụp lại')
  await pickPhoto('registration')
  expect(texts()[0]).toBe('51G-678.90')
})

it('opens empty again after it was closed while reading', async () => {
  render(<Form />)
  operations.fail('pictures.readText', {lateMs: 30})
  await pickPhoto('odometer')
  await press('Huỷ')
  await act(() => pause(40))
  await press('Open')
  expect(screen.getByRole('button', {name: 'Quét trực tiếp'})).toBeTruthy()
  expect(texts()).toEqual([])
})
