import {CommonActions} from '@react-navigation/native'
import {act} from '@testing-library/react'
import {Button} from '@/components/buttons/Button'
import {useLeaveScreen} from '@/navigation/useLeaveScreen'
import {useQuestions} from '@/platform/dialogs'
import {Elsewhere, openScreen, press, reply, type} from '../../../test/screens'
import {TextField} from './TextField'
import {useDraft} from './useDraft'
import {useSending} from './useSending'

let save = async () => {}

function Form() {
  const leave = useLeaveScreen()
  const [{note, day}, change, fill] = useDraft({note: '', day: ''})
  const {send} = useSending()
  if (!day) fill({day: '2024-05-01'})
  const submit = () =>
    send('save', 'common.save_failed', async () => {
      await save()
      leave()
    })
  return (
    <>
      <TextField label="Note" value={note} onChangeText={note => change({note})} />
      <Button label="Save" onPress={submit} />
    </>
  )
}

const QUESTION = 'Đóng mà không lưu?'
const questions = () => useQuestions.getState().waiting.length

async function openForm(typed?: string) {
  const opened = await openScreen({Form, Elsewhere}, 'Form')
  if (typed) type('Note', typed)
  const go = async (action: CommonActions.Action) => {
    await act(async () => opened.navigation.dispatch(action))
    return opened.routes()
  }
  return {...opened, go, back: () => go(CommonActions.goBack())}
}

it('closes at once while only the form itself has filled something in', async () => {
  const {back} = await openForm()
  expect(await back()).toEqual(['Home'])
  expect(questions()).toBe(0)
})

it('asks before it drops what was typed, and then goes where the user was led last', async () => {
  const {back, go, routes} = await openForm('Thay lốp')
  expect(await back()).toEqual(['Home', 'Form'])
  await reply(QUESTION, 'Nhập tiếp')
  expect(routes()).toEqual(['Home', 'Form'])

  await back()
  // A tapped notice, whose screen lies below.
  await go(CommonActions.reset({index: 0, routes: [{name: 'Elsewhere'}]}))
  expect(questions()).toBe(1)
  await reply(QUESTION, 'Đóng')
  expect(routes()).toEqual(['Elsewhere'])
})

it('asks after a failed save, but neither while one is under way nor after it', async () => {
  const failed = await openForm('Thay lốp')
  save = () => Promise.reject(new Error())
  await press('Save')
  await reply('Lỗi')
  expect(await failed.back()).toEqual(['Home', 'Form'])
  await reply(QUESTION, 'Nhập tiếp')

  save = () => new Promise(() => {})
  await press('Save')
  expect(await failed.back()).toEqual(['Home'])
  expect(questions()).toBe(0)
})
