import {useEffect} from 'react'
import {WarningSync} from '@/services/gps/useWarningPreferences'
import {useAuthStore} from '@/stores/auth'
import {RegionSync} from '@/stores/region'
import AppNavigator from './AppNavigator'
import {AuthNavigator} from './AuthNavigator'
import {startNetworkStatusListener} from './networkStatus'
import {Starting} from './Starting'

/** The session alone decides what the user sees. */
export default function RootNavigator() {
  const isLoading = useAuthStore(state => state.isLoading)
  const signedIn = useAuthStore(state => state.token !== null)

  useEffect(startNetworkStatusListener, [])

  if (isLoading) return <Starting />
  return (
    <>
      <RegionSync />
      {signedIn && <WarningSync />}
      {signedIn ? <AppNavigator /> : <AuthNavigator />}
    </>
  )
}
