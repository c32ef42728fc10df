import {act, fireEvent, render, screen} from '@testing-library/react'
import {useState} from 'react'
import {initialWindowMetrics, SafeAreaProvider} from 'react-native-safe-area-context'
import {Button} from '../buttons/Button'
import {PickerModal} from './PickerModal'

const items = ['o to dien', 'Xe máy', 'Ô TÔ ĐIỆN'].map((name, id) => ({id, name}))
const onSelect = jest.fn()

function Form() {
  const [open, setOpen] = useState(true)
  return (
    <SafeAreaProvider initialMetrics={initialWindowMetrics}>
      <Button label="open" onPress={() => setOpen(true)} />
      <PickerModal
        visible={open}
        title="Brand"
        items={items}
        onSelect={onSelect}
        onClose={() => setOpen(false)}
      />
    </SafeAreaProvider>
  )
}

const search = () => screen.getByPlaceholderText<HTMLInputElement>('Tìm kiếm')
const rows = () => items.map(({name}) => name).filter(name => screen.queryByText(name))
const look = (query: string) => fireEvent.change(search(), {target: {value: query}})
/** jsdom plays no animations; the picker opens and closes at their end. */
const finishAnimation = () => {
  let element: HTMLElement | null = search()
  for (; element; element = element.parentElement) fireEvent.animationEnd(element)
}

it('finds names whatever their accents, and starts afresh after a choice', () => {
  render(<Form />)
  finishAnimation()
  expect(document.activeElement).toBe(search())
  look('  ')
  expect(rows()).toHaveLength(3)
  look('Ô tô')
  expect(rows()).toEqual(['o to dien', 'Ô TÔ ĐIỆN'])
  look('tàu')
  expect(screen.getByText('Không có kết quả')).toBeTruthy()

  look('may')
  fireEvent.click(screen.getByText('Xe máy'))
  expect(onSelect.mock.calls).toEqual([[items[1]]])
  expect(search().value).toBe('')
})

it('opens again with the query it was left with', () => {
  render(<Form />)
  look('may')
  fireEvent.click(screen.getByRole('button', {name: 'Quay lại'}))
  act(finishAnimation)
  expect(screen.queryByPlaceholderText('Tìm kiếm')).toBeNull()
  fireEvent.click(screen.getByText('open'))
  expect(search().value).toBe('may')
})
