import {act, render} from '@testing-library/react'
import {answer, ask} from '@/platform/dialogs'
import {SuccessPulse, showSuccess} from './SuccessPulse'

it('shows no tick behind a dialog, which says it in words', async () => {
  const {container} = render(<SuccessPulse />)
  const question = {title: 'Thành công'}
  await act(async () => {
    ask(question)
    showSuccess()
  })
  expect(container.innerHTML).toBe('')
  await act(async () => {
    answer(question)
    showSuccess()
  })
  expect(container.innerHTML).not.toBe('')
})
