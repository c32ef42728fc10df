import {act, render, screen, waitFor} from '@testing-library/react'
import {Text} from 'react-native'
import {FadeSlideIn} from './FadeSlideIn'

it('enters again only for another trigger', async () => {
  const show = (text: string, triggerKey: number) => (
    <FadeSlideIn triggerKey={triggerKey} duration={200}>
      <Text>{text}</Text>
    </FadeSlideIn>
  )
  const opacity = () => Number(screen.getByText(/./).parentElement?.style.opacity)
  const arrived = () => waitFor(() => expect(opacity()).toBe(1))
  const {rerender} = render(show('first', 1))
  expect(opacity()).toBeLessThan(1)
  await arrived()
  rerender(show('second', 1))
  expect(opacity()).toBe(1)
  rerender(show('second', 2))
  await act(() => new Promise(resolve => requestAnimationFrame(resolve)))
  expect(opacity()).toBeLessThan(1)
  await arrived()
})
