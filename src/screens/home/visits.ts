import {useNavigation} from '@react-navigation/native'
import {useQueryClient} from '@tanstack/react-query'
import {useEffect} from 'react'
import {useStateFor} from '@/components/useStateFor'
import {app} from '@/platform/app'

/** How it was when the user came to this tab, or when `since` changed, whatever has become of it. */
export function useAtVisit<Value>(value: Value, since?: unknown): Value {
  const navigation = useNavigation()
  const [atVisit, setAtVisit] = useStateFor(since, () => value)
  useEffect(
    () => navigation.addListener('focus', () => setAtVisit(value)),
    [navigation, value, setAtVisit],
  )
  return atVisit
}

/** The tab stays open for days, and what it says of today has to be today's. */
export function useFreshAtVisit(): void {
  const navigation = useNavigation()
  const cache = useQueryClient()
  useEffect(() => {
    const refresh = () => {
      cache.refetchQueries({type: 'active', stale: true}, {cancelRefetch: false})
    }
    const offFocus = navigation.addListener('focus', refresh)
    const offState = app.onState(state => {
      if (state === 'active' && navigation.isFocused()) refresh()
    })
    return () => {
      offFocus()
      offState()
    }
  }, [navigation, cache])
}
