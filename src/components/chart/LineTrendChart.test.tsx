import {act, createEvent, fireEvent, render, screen} from '@testing-library/react'
import type {ComponentProps} from 'react'
import {View} from 'react-native'
import {pause} from '@/platform/pause'
import {darkColors} from '@/stores/theme'
import {laidOut} from '../../../test/laidOut'
import {Tag} from '../labels/Tag'
import LineTrendChart from './LineTrendChart'

const points = [
  {label: 'May', value: 100},
  {label: 'June', value: 300},
  {label: 'July', value: 300},
]

/** In a chart as wide as this, three points stand at 12, 180 and 348. */
const WIDTH = 360

laidOut(WIDTH)

type Props = Partial<ComponentProps<typeof LineTrendChart>>

async function show(props: Props = {}) {
  const chart = (
    <LineTrendChart
      points={points}
      color="#D97706"
      valueFormatter={value => `${value}€`}
      {...props}
    />
  )
  const view = render(chart)
  await act(() => pause(0))
  return view
}

const plot = () => screen.getByRole('slider')

/** A mouse pressed at the first place, moved over the others and let go; [x, y] in the plot. */
function drag(...places: [number, number][]) {
  const target = plot().lastElementChild as Element
  const send = (type: 'mouseDown' | 'mouseMove' | 'mouseUp', [x, y]: [number, number]) => {
    const event = createEvent[type](target, {clientX: x, clientY: y, buttons: 1})
    // jsdom knows no page.
    fireEvent(target, Object.assign(event, {pageX: x, pageY: y}))
  }
  const [first = [0, 0], ...others] = places
  send('mouseDown', first)
  for (const place of others) send('mouseMove', place)
  send('mouseUp', places.at(-1) ?? first)
}

const shows = (...texts: string[]) => texts.every(text => screen.queryAllByText(text).length > 0)

it('reads out whatever the finger touches when nothing else can be done with a point', async () => {
  await show({headerLabel: 'Cost', summaryValue: 700})
  expect(shows('Cost', '700€')).toBe(true)
  drag([20, 10])
  expect(shows('100€')).toBe(true)
  drag([20, 10], [340, 90])
  expect(shows('300€')).toBe(true)
  expect(screen.queryByText('Cost')).toBeNull()
})

it('tells a tap from a scroll and from a sideways drag when points can be opened', async () => {
  const onPointPress = jest.fn()
  await show({onPointPress, headerLabel: 'Cost'})
  drag([180, 10], [183, 60])
  expect(shows('Cost')).toBe(true)
  drag([180, 10], [20, 12])
  expect(shows('100€')).toBe(true)
  expect(onPointPress).not.toHaveBeenCalled()
  drag([180, 10], [184, 14])
  expect(onPointPress.mock.calls).toEqual([[1, points[1]]])
  fireEvent.keyDown(plot(), {key: 'ArrowLeft'})
  fireEvent.keyDown(plot(), {key: 'Enter'})
  expect(onPointPress).toHaveBeenLastCalledWith(0, points[0])
})

it('leaves an upright stroke to the page that scrolls, and keeps a sideways one to its end', async () => {
  const onScroll = jest.fn()
  render(
    <View onMoveShouldSetResponder={() => true} onResponderGrant={onScroll}>
      <LineTrendChart points={points} color="#D97706" valueFormatter={String} />
    </View>,
  )
  await act(() => pause(0))
  drag([180, 10], [230, 12], [230, 90])
  expect(onScroll).not.toHaveBeenCalled()
  drag([180, 10], [183, 60])
  expect(onScroll).toHaveBeenCalled()
})

it('keeps mode and selection through a moment without data', async () => {
  const {rerender} = await show()
  drag([20, 10])
  fireEvent.click(screen.getByRole('button', {name: 'Xem biểu đồ cột'}))
  const props = {color: '#D97706', valueFormatter: (value: number) => `${value}€`}
  rerender(<LineTrendChart {...props} points={[]} />)
  expect(shows('—')).toBe(true)
  rerender(<LineTrendChart {...props} points={points} />)
  expect(screen.getByRole('button', {pressed: true}).getAttribute('aria-label')).toBe(
    'Xem biểu đồ cột',
  )
  expect(shows('100€')).toBe(true)
})

it('shows no selection in a newer series that ends before it', async () => {
  const {container, rerender} = await show()
  const lines = () => container.querySelectorAll('line').length
  const unselected = lines()
  drag([340, 10])
  expect(lines()).toBe(unselected + 1)
  rerender(
    <LineTrendChart
      points={points.slice(0, 2)}
      color="#D97706"
      valueFormatter={value => `${value}€`}
    />,
  )
  expect(lines()).toBe(unselected)
})

it('is read out point by point, from the newest one back', async () => {
  await show({name: 'Cost', valueFormatter: value => `${value.toFixed(0)}€`})
  const said = () => plot().getAttribute('aria-valuetext')
  expect(plot().getAttribute('aria-label')).toBe('Cost')
  expect(said()).toBe('3 điểm dữ liệu, trung bình 233€, cao nhất 300€ vào June')
  const heard = ['ArrowLeft', 'ArrowLeft', 'ArrowLeft', 'ArrowLeft', 'ArrowRight'].map(key => {
    fireEvent.keyDown(plot(), {key})
    return said()
  })
  expect(heard).toEqual(['July: 300€', 'June: 300€', 'May: 100€', 'May: 100€', 'June: 300€'])
})

it('marks a rise as bad, and says nothing of a period that still runs', async () => {
  const rising = points.slice(0, 2)
  const {unmount} = await show({points: rising, trendBadge: true})
  render(<Tag label="bad" color={darkColors.error} />)
  expect(groundOf('Tăng 200%')).toBe(groundOf('bad'))
  unmount()
  await show({points: rising, trendBadge: true, forecastPoint: {index: 1, value: 400}})
  expect(screen.queryByText('Tăng 200%')).toBeNull()
  expect(shows('┄ Dự kiến cả tháng: ~400€')).toBe(true)
})

const groundOf = (text: string) => screen.getByText(text).parentElement?.style.backgroundColor
