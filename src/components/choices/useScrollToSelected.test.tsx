import {renderHook} from '@testing-library/react'
import type {LayoutChangeEvent, ScrollView} from 'react-native'
import {useScrollToSelected} from './useScrollToSelected'

const layout = (x: number, width: number) =>
  ({nativeEvent: {layout: {x, width}}}) as LayoutChangeEvent

/** Ten chips of 100 points in a row that shows three and a half of them. */
function aRow(selected: string | number) {
  const scrollTo = jest.fn()
  const {result, rerender} = renderHook(useScrollToSelected, {initialProps: selected})
  result.current.ref.current = {scrollTo} as unknown as ScrollView
  result.current.onScrollLayout(layout(0, 350))
  for (let id = 0; id < 10; id++) result.current.onItemLayout(id)(layout(id * 100, 100))
  const offsets = () => scrollTo.mock.calls.map(([{x}]) => x)
  return {offsets, rerender}
}

it.each([
  ['one in view', 1, []],
  ['one cut at the edge', 3, [288]],
  ['one far off, by its text', '7', [688]],
])('leaves or scrolls to %s', (_, selected, expected) => {
  expect(aRow(selected).offsets()).toEqual(expected)
})

it('follows another choice', () => {
  const {offsets, rerender} = aRow(1)
  rerender(5)
  expect(offsets()).toEqual([488])
})
