import {SimulatedPhoneFrame} from '@/platform/simulated/panel/SimulatedPhoneFrame'
import {useAuthStore} from '@/stores/auth'
import {useThemeStore} from '@/stores/theme'
import {App} from './App'

const controls = [
  {label: 'Switch theme', run: () => useThemeStore.getState().toggle()},
  {label: 'Log out', run: () => useAuthStore.getState().logout()},
]

/** In a browser the app runs on the simulated phone. */
export function Root() {
  return (
    <SimulatedPhoneFrame controls={controls}>
      <App />
    </SimulatedPhoneFrame>
  )
}
