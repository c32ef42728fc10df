import {fireEvent, render, screen} from '@testing-library/react'
import {type FieldErrors, FieldErrorsContext} from './fieldErrors'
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
