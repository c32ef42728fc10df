import {act, fireEvent} from '@testing-library/react'
import {useState} from 'react'
import {Text} from 'react-native'
import {dropWindows} from '@/navigation/useUnsaved'
import {useQuestions} from '@/platform/dialogs'
import {Elsewhere, field, openScreen, reply, type} from '../../../test/screens'
import {PickerModal} from '../choices/PickerModal'
import {TextField} from '../form/TextField'
import {Dialog} from './Dialog'
import {Sheet} from './Sheet'

const closeSheet = jest.fn()
const closePicker = jest.fn()

const Form = () => (
  <>
    <Sheet keepsOpen visible title="Receipt" onClose={closeSheet}>
      <Text>Take a photo</Text>
    </Sheet>
    <PickerModal visible title="Make" items={[]} onSelect={() => {}} onClose={closePicker} />
  </>
)

const QUESTION = 'Đóng mà không lưu?'
const closeNote = jest.fn()

function Note() {
  const [text, setText] = useState('')
  return (
    <Dialog keepsOpen title="Trip" onClose={closeNote}>
      <TextField label="Note" value={text} onChangeText={setText} />
    </Dialog>
  )
}

it('makes room for a screen that a notification opens', async () => {
  const {navigation} = await openScreen({Form, Elsewhere}, 'Form')
  for (const close of [closeSheet, closePicker]) expect(close).not.toHaveBeenCalled()
  await act(async () => navigation.navigate('Elsewhere'))
  for (const close of [closeSheet, closePicker]) expect(close).toHaveBeenCalled()
})

it('asks before the back key or a tapped notice closes a dialog that was typed in', async () => {
  const {navigation, routes} = await openScreen({Note, Elsewhere}, 'Note')
  const back = () => fireEvent.keyUp(document, {key: 'Escape'})
  const tapNotice = () => act(async () => dropWindows(() => navigation.navigate('Elsewhere')))
  // The back key works once the dialog has faded in.
  for (let view = field('Note').parentElement; view; view = view.parentElement)
    fireEvent.animationEnd(view)
  type('Note', 'Thay lốp')
  back()
  await reply(QUESTION, 'Nhập tiếp')
  await tapNotice()
  await reply(QUESTION, 'Nhập tiếp')
  expect([routes(), closeNote.mock.calls]).toEqual([['Home', 'Note'], []])
  // One question for all of it.
  back()
  await tapNotice()
  await tapNotice()
  await reply(QUESTION, 'Đóng')
  expect(routes()).toEqual(['Home', 'Note', 'Elsewhere'])
  expect(closeNote).toHaveBeenCalled()
  expect(useQuestions.getState().waiting).toEqual([])
})
