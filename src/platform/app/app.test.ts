import {fireEvent} from '@testing-library/react'
import {simulatedPhone} from '../simulated/phone'
import {app} from '.'

it('offers the back key to the newest listener first, unless an open sheet keeps it', () => {
  const asked: string[] = []
  const listen = (name: string, takes: boolean) =>
    app.onBack(() => {
      asked.push(name)
      return takes
    })
  listen('never reached', true)
  listen('screen', true)
  const closeMenu = listen('menu', false)

  simulatedPhone.app.pressBack()
  closeMenu()
  fireEvent.keyUp(document.body, {key: 'Escape'})
  expect(asked).toEqual(['menu', 'screen', 'screen'])

  const sheet = (event: Event) => event.stopPropagation()
  document.addEventListener('keyup', sheet)
  simulatedPhone.app.pressBack()
  document.removeEventListener('keyup', sheet)
  expect(asked).toHaveLength(3)
})
