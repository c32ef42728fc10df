import {act} from '@testing-library/react'
import {Elsewhere, openScreen} from '../../test/screens'
import {useLeaveScreen} from './useLeaveScreen'

let leave: () => void

function Form() {
  leave = useLeaveScreen()
  return null
}

const openForm = () => openScreen({Form, Other: Elsewhere}, 'Form')

it('leaves a form once, however often it is asked to', async () => {
  const {navigation, routes} = await openForm()
  await act(async () => {
    leave()
    leave()
  })
  expect(routes()).toEqual(['Home'])
  await act(async () => navigation.navigate('Other'))
  await act(async () => leave())
  expect(routes()).toEqual(['Home', 'Other'])
})

it('leaves the screen that was opened above the form meanwhile', async () => {
  const {navigation, routes} = await openForm()
  await act(async () => navigation.navigate('Other'))
  await act(async () => leave())
  expect(routes()).toEqual(['Home', 'Other'])
})
