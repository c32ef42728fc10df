import {useEffect} from 'react'
import {LoadingView} from '@/components/LoadingView'
import {useAuthStore} from '@/stores/auth'
import {RegionSync} from '@/stores/region'
import AppNavigator from './AppNavigator'
import {AuthNavigator} from './AuthNavigator'
import {startNetworkStatusListener} from './networkStatus'

/** The session alone decides what the user sees. */
export default function RootNavigator() {
  const isLoading = useAuthStore(state => state.isLoading)
  const signedIn = useAuthStore(state => state.token !== null)

  useEffect(startNetworkStatusListener, [])

  if (isLoading) return <LoadingView />
  return (
    <>
      <RegionSync />
      {signedIn ? <AppNavigator /> : <AuthNavigator />}
    </>
  )
}
