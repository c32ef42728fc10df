import {act, fireEvent, render, screen} from '@testing-library/react'
import {useState} from 'react'
import {TapShield} from './dialogs/TapShield'
import {Text} from './Text'
import {Touch} from './Touch'

beforeEach(() => jest.useFakeTimers())
afterEach(() => jest.useRealTimers())

function Cards() {
  const [cards, setCards] = useState(['Advert', 'Overdue'])
  const [count, setCount] = useState(0)
  return (
    <>
      {cards.map(card => (
        <Touch
          key={card}
          label={card}
          onPress={() => setCards(cards.filter(one => one !== card))}
        />
      ))}
      <Touch label="More" onPress={() => setCount(count + 1)}>
        <Text>{count}</Text>
      </Touch>
      <TapShield />
    </>
  )
}

it.each([
  {role: 'switch', 'aria-checked': true},
  {'aria-expanded': false},
  {shifts: true},
] as const)(
  'lets a trembling finger press only once what changes with each press: %j',
  async how => {
    const onPress = jest.fn()
    render(
      <>
        <Touch {...how} label="It" onPress={onPress} />
        <TapShield />
      </>,
    )
    fireEvent.click(screen.getByLabelText('It'))
    expect(onPress).toHaveBeenCalledTimes(1)
    expect(screen.getByTestId('tap-shield')).toBeTruthy()
    await act(() => jest.advanceTimersByTimeAsync(1000))
    expect(screen.queryByTestId('tap-shield')).toBeNull()
  },
)

it('shields for a moment what moves under the finger, and nothing that stays where it is', async () => {
  render(<Cards />)
  const press = (name: string) => fireEvent.click(screen.getByRole('button', {name}))
  press('More')
  press('More')
  expect(screen.getByText('2')).toBeTruthy()
  expect(screen.queryByTestId('tap-shield')).toBeNull()
  press('Advert')
  expect(screen.getByTestId('tap-shield')).toBeTruthy()
  await act(() => jest.advanceTimersByTimeAsync(300))
  expect(screen.queryByTestId('tap-shield')).toBeNull()
})
