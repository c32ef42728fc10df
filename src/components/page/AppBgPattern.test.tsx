import {act, fireEvent, render} from '@testing-library/react'
import {darkColors, lightColors, useThemeStore} from '@/stores/theme'
import {AppBgPattern} from './AppBgPattern'

it('covers a phone’s screen with turned icons, fainter in the light', () => {
  Object.defineProperty(document.documentElement, 'clientWidth', {value: 360})
  Object.defineProperty(document.documentElement, 'clientHeight', {value: 800})
  fireEvent(window, new Event('resize'))
  const {container, rerender} = render(<AppBgPattern />)
  const layer = container.firstElementChild as HTMLElement
  expect(layer.children).toHaveLength(55)
  const cell = layer.children[7] as HTMLElement
  expect(cell.style).toMatchObject({left: '192px', top: '96px', transform: 'rotate(20deg)'})
  expect(cell.querySelector('i')?.dataset.icon).toBe('gas-pump')

  expect(layer.style.opacity).toBe('0.055')
  act(() => useThemeStore.setState({mode: 'light', colors: lightColors}))
  expect(layer.style.opacity).toBe('0.04')
  act(() => useThemeStore.setState({mode: 'dark', colors: darkColors}))
  rerender(<AppBgPattern opacity={0} />)
  expect(layer.style.opacity).toBe('0')
})
