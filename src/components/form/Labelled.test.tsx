import {fireEvent, render, screen} from '@testing-library/react'
import {ChoiceChips} from '../choices/ChoiceChips'
import {type FieldErrors, FieldErrorsContext} from './fieldErrors'
import {Labelled} from './Labelled'
import {TapField} from './TapField'
import {TextField} from './TextField'

const form = (errors: FieldErrors) => (
  <FieldErrorsContext value={errors}>
    <TextField name="ten" label="Name" />
    <TextField name="bien_so" label="Plate" />
  </FieldErrorsContext>
)
const alerts = () => screen.queryAllByRole('alert').map(({textContent}) => textContent)

it('takes back why a field was refused once it is typed in, until it is refused again', () => {
  const {rerender} = render(form({ten: 'Too long', bien_so: 'Taken'}))
  expect(alerts()).toEqual(['Too long', 'Taken'])
  fireEvent.change(screen.getByLabelText('Name'), {target: {value: 'City'}})
  expect(alerts()).toEqual(['Taken'])
  rerender(form({ten: 'Too long'}))
  expect(alerts()).toEqual(['Too long'])
})

it('takes it back also where one picks instead of typing', () => {
  const pick = jest.fn()
  render(
    <FieldErrorsContext value={{ngay: 'Missing', loai: 'Unknown'}}>
      <Labelled name="ngay" label="Day">
        <TapField text="" onPress={pick} />
      </Labelled>
      <Labelled name="loai" label="Kind">
        <ChoiceChips choices={[{id: 1, label: 'Oil'}]} selectedId={null} onSelect={pick} />
      </Labelled>
    </FieldErrorsContext>,
  )
  expect(alerts()).toEqual(['Missing', 'Unknown'])
  fireEvent.click(screen.getByRole('button', {name: /Day/}))
  expect(alerts()).toEqual(['Unknown'])
  fireEvent.click(screen.getByRole('button', {name: 'Oil'}))
  expect(alerts()).toEqual([])
  expect(pick).toHaveBeenCalledTimes(2)
})
