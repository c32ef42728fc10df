import {fireEvent, render, screen} from '@testing-library/react'
import {FlatList, Text} from 'react-native'
import {Refresh} from './Refresh'

const onRefresh = jest.fn()
const onPress = jest.fn()
beforeEach(() => jest.clearAllMocks())

const list = (refreshing = false) => (
  <FlatList
    data={['row']}
    renderItem={({item}) => <Text onPress={onPress}>{item}</Text>}
    refreshControl={<Refresh refreshing={refreshing} onRefresh={onRefresh} />}
  />
)

/** Presses on the row, goes there in two steps and lets go. */
function drag(across: number, down: number) {
  const row = screen.getByText('row')
  fireEvent.mouseDown(row, {clientX: 100, clientY: 100})
  for (const part of [0.5, 1]) {
    fireEvent.mouseMove(row, {clientX: 100 + part * across, clientY: 100 + part * down})
  }
  fireEvent.mouseUp(row)
  fireEvent.click(row)
}

it('refreshes a list that is pulled down in a browser, and clicks nothing', () => {
  const {rerender} = render(list())
  drag(10, 150)
  expect(onRefresh).toHaveBeenCalledTimes(1)
  expect(onPress).not.toHaveBeenCalled()
  rerender(list(true))
  expect(screen.getByRole('progressbar', {name: 'Đang tải...'})).toBeTruthy()
  drag(0, 150)
  expect(onRefresh).toHaveBeenCalledTimes(1)
})

it.each([
  ['a short way', 0, 60, 0],
  ['sideways', 150, 149, 0],
  ['on a list that was scrolled', 0, 150, 40],
])('refreshes nothing when dragged %s', (_, across, down, scrolled) => {
  const {container} = render(list())
  const scroller = container.firstElementChild?.firstElementChild as HTMLElement
  scroller.scrollTop = scrolled
  drag(across, down)
  expect(onRefresh).not.toHaveBeenCalled()
})
