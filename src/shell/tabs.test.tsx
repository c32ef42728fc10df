import {NavigationContainer} from '@react-navigation/native'
import {QueryClientProvider} from '@tanstack/react-query'
import {act, render, screen, waitFor} from '@testing-library/react'
import {queryClient} from '@/api/queryClient'
import {navigationRef} from '@/navigation/ref'
import {simulatedPhone} from '@/platform/simulated/phone'
import {answering, ok} from '../../test/server'
import AppNavigator from './AppNavigator'

const brakes = (remaining_days: number) =>
  ok({data: [{id: 1, hang_muc: 'Kiểm tra má phanh', status: 'sap_toi', remaining_days}]})

const server = answering(() => ({
  'get /vehicles': ok({data: [{id: 7, ten: 'Vios'}]}),
  'get /vehicles/7/reminders': brakes(3),
}))

/** Home says it too, which is open behind the other tab. */
const shown = (text: string) => waitFor(() => expect(screen.getAllByText(text)).toHaveLength(2))

const leaveFor = async (away: () => void) => {
  // A day has passed for what was loaded.
  await queryClient.invalidateQueries({refetchType: 'none'})
  await act(async () => away())
}

it('shows on every tab what is true today, whichever one the app was left on', async () => {
  render(
    <QueryClientProvider client={queryClient}>
      <NavigationContainer ref={navigationRef}>
        <AppNavigator />
      </NavigationContainer>
    </QueryClientProvider>,
  )
  await act(async () => navigationRef.navigate('Tabs', {screen: 'Management'}))
  await shown('Còn 3 ngày')

  server.answer({'get /vehicles/7/reminders': brakes(2)})
  await leaveFor(() => {
    simulatedPhone.app.setState('background')
    simulatedPhone.app.setState('active')
  })
  await shown('Còn 2 ngày')

  server.answer({'get /vehicles/7/reminders': brakes(1)})
  await act(async () => navigationRef.navigate('AddOdometer'))
  await leaveFor(() => navigationRef.goBack())
  await shown('Còn 1 ngày')
})
