import {act, render, screen} from '@testing-library/react'
import {simulatedPhone} from '@/platform/simulated/phone'
import {Text} from './Text'

it('cuts a text no earlier when its letters are larger', () => {
  render(
    <>
      <Text numberOfLines={2}>wraps</Text>
      <Text numberOfLines={2} maxFontSizeMultiplier={1.5}>
        grows less
      </Text>
      <Text numberOfLines={1} adjustsFontSizeToFit>
        shrinks
      </Text>
    </>,
  )
  const lines = () =>
    ['wraps', 'grows less', 'shrinks'].map(words => {
      const {style} = screen.getByText(words) as {style: {WebkitLineClamp?: string}}
      return style.WebkitLineClamp
    })
  expect(lines()).toEqual(['2', '2', undefined])
  act(() => simulatedPhone.app.setLetterSize(2))
  expect(lines()).toEqual(['4', '3', undefined])
})
