import {fireEvent, render, screen} from '@testing-library/react'
import {Text} from 'react-native'
import {readLastFatalError} from '@/services/crashLog'
import {AppErrorBoundary} from './AppErrorBoundary'

let broken = true

function Fragile() {
  if (broken) throw new Error('no such figure')
  return <Text>Whole again</Text>
}

it('keeps the error and draws the app anew when asked to', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {})
  render(
    <AppErrorBoundary>
      <Fragile />
    </AppErrorBoundary>,
  )
  expect(await readLastFatalError()).toMatchObject({message: 'no such figure', isFatal: true})
  broken = false
  fireEvent.click(screen.getByRole('button'))
  screen.getByText('Whole again')
})
