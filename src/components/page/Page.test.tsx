import {act, render, screen, within} from '@testing-library/react'
import {Button} from '../buttons/Button'
import {FormPage} from './Page'

const resizeTo = (height: number) =>
  act(async () => {
    Object.defineProperty(document.documentElement, 'clientHeight', {
      value: height,
      configurable: true,
    })
    window.dispatchEvent(new Event('resize'))
  })

it('lets the save button scroll with the form only where the keyboard leaves a strip', async () => {
  render(<FormPage testID="scrolls" footer={<Button label="Save" onPress={() => {}} />} />)
  const scrolls = () => !!within(screen.getByTestId('scrolls')).queryByRole('button')
  await resizeTo(440)
  expect(scrolls()).toBe(false)
  await resizeTo(180)
  expect(scrolls()).toBe(true)
  await resizeTo(0)
})
