import {CommonActions} from '@react-navigation/native'
import {lazy, Suspense, useEffect} from 'react'
import {navigationRef} from '@/navigation/ref'
import {currentRoute} from '@/navigation/useCurrentRoute'
import {app} from '@/platform/app'
import type {AppOnDesk} from '@/platform/simulated/panel/frame'
import {SimulatedPhoneFrame} from '@/platform/simulated/panel/SimulatedPhoneFrame'
import {useAuthStore} from '@/stores/auth'
import {useThemeStore} from '@/stores/theme'
import {App} from './App'
import {recordSimulatedTrip} from './simulatedTrip'

const onDesk: AppOnDesk = {
  controls: [
    {label: 'Switch theme', run: () => useThemeStore.getState().toggle()},
    {label: 'Record a trip', run: recordSimulatedTrip},
    {label: 'Log out', run: () => useAuthStore.getState().logout()},
  ],
  openScreen(name, params) {
    if (navigationRef.isReady()) navigationRef.dispatch(CommonActions.navigate(name, params))
  },
  screen: currentRoute,
}

const wanted = window.location.search
const Gallery = __DEV__ && wanted === '?gallery' && lazy(() => import('./gallery/Gallery'))
const CockpitGallery =
  __DEV__ && wanted === '?gallery=cockpit' && lazy(() => import('./gallery/cockpit/CockpitGallery'))

/** In a browser the app runs on the simulated phone. */
export function Root() {
  // On a phone the navigator hears the back key by itself.
  useEffect(() => app.onBack(goBack), [])

  // Not in the phone's frame: it shows many cockpits side by side, each as large as a phone.
  if (CockpitGallery) {
    return (
      <Suspense>
        <CockpitGallery />
      </Suspense>
    )
  }
  return (
    <SimulatedPhoneFrame app={onDesk}>
      {Gallery ? (
        <Suspense>
          <Gallery />
        </Suspense>
      ) : (
        <App />
      )}
    </SimulatedPhoneFrame>
  )
}

function goBack(): boolean {
  if (!navigationRef.isReady() || !navigationRef.canGoBack()) return false
  navigationRef.goBack()
  return true
}
