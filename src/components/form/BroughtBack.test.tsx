import {render, screen} from '@testing-library/react'
import type {ComponentProps} from 'react'
import {UnsentFormContext} from '@/api/cache/unsentForms'
import {useI18nStore} from '@/i18n'
import {BroughtBack} from './BroughtBack'

type Form = ComponentProps<typeof UnsentFormContext>['value']

it('says in one text, also in Japanese, that the photo has to be chosen again', async () => {
  await useI18nStore.getState().setLang('ja')
  const before = {at: Date.parse('2026-03-02T05:00:00Z'), lacksPhoto: true}
  const value = {before} as Form
  render(
    <UnsentFormContext value={value}>
      <BroughtBack />
    </UnsentFormContext>,
  )
  screen.getByText(/に入力した内容です。まだ保存されていません。写真は選び直してください。$/)
})
