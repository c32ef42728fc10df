import {act} from '@testing-library/react'
import {Text} from 'react-native'
import {Elsewhere, openScreen} from '../../../test/screens'
import {PickerModal} from '../choices/PickerModal'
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

it('makes room for a screen that a notification opens', async () => {
  const {navigation} = await openScreen({Form, Elsewhere}, 'Form')
  for (const close of [closeSheet, closePicker]) expect(close).not.toHaveBeenCalled()
  await act(async () => navigation.navigate('Elsewhere'))
  for (const close of [closeSheet, closePicker]) expect(close).toHaveBeenCalled()
})
