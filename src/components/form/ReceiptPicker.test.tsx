import {render, screen} from '@testing-library/react'
import {useState} from 'react'
import {answer, useQuestions} from '@/platform/dialogs'
import {simulatedPhone} from '@/platform/simulated/phone'
import {press} from '../../../test/screens'
import type {Photo} from './pickPhoto'
import {ReceiptPicker} from './ReceiptPicker'

const {app, operations, permissions, system} = simulatedPhone

let form: {photo: Photo | null; removed: boolean}

function Form({existingUrl}: {existingUrl?: string}) {
  const [photo, setPhoto] = useState<Photo | null>(null)
  const [removed, setRemoved] = useState(false)
  form = {photo, removed}
  return (
    <ReceiptPicker
      photo={photo}
      existingUrl={existingUrl}
      removed={removed}
      onPicked={setPhoto}
      onRemoved={setRemoved}
    />
  )
}

const ADD = 'Thêm ảnh hoá đơn'

// Newer phones let the user pick a photo without asking.
beforeAll(() => {
  app.device.apiLevel = 30
})
afterEach(() => operations.heal())

it.each([
  ['the photos are refused', 'refuse', 'Cần quyền truy cập thư viện ảnh'],
  ['the library fails', 'allow', 'Có lỗi xảy ra. Vui lòng thử lại.'],
] as const)('says why there is no picture when %s', async (_, reply, message) => {
  permissions.reply(reply)
  operations.fail('pictures.pick')
  render(<Form />)
  await press(ADD)
  const [question] = useQuestions.getState().waiting
  expect(question?.message).toBe(message)
  if (question) answer(question)
  expect(form).toEqual({photo: null, removed: false})
})

it('replaces a removed receipt by a picked one', async () => {
  permissions.reply('allow')
  render(<Form existingUrl="https://example.com/receipt.jpg" />)
  await press('Xoá')
  expect(form).toEqual({photo: null, removed: true})

  system.prepare(null)
  await press(ADD)
  expect(form.removed).toBe(true)

  system.prepare('receipt')
  await press(ADD)
  expect(form).toMatchObject({photo: {type: 'image/jpeg', name: 'receipt.jpg'}})
  const [, scaling] = operations.calls('pictures.reencode').at(-1)?.args ?? []
  expect(scaling).toEqual({width: 1600, quality: 0.8})
  expect(form.removed).toBe(false)
  expect(screen.queryByRole('button', {name: ADD})).toBeNull()
})
