import {useNavigation} from '@react-navigation/native'
import {useEffect, useEffectEvent} from 'react'
import {useStateFor} from '@/components/useStateFor'
import {app} from '@/platform/app'

/** The value as it was when the user came to this tab, or when `since` changed. */
export function useAtVisit<Value>(value: Value, since?: unknown): Value {
  const navigation = useNavigation()
  const [atVisit, setAtVisit] = useStateFor(since, () => value)
  useEffect(
    () => navigation.addListener('focus', () => setAtVisit(value)),
    [navigation, value, setAtVisit],
  )
  return atVisit
}

/** Each time the user comes to this tab, also from another app. */
export function useEachVisit(onVisit: () => void): void {
  const navigation = useNavigation()
  const visit = useEffectEvent(onVisit)
  useEffect(() => {
    const offFocus = navigation.addListener('focus', () => visit())
    const offState = app.onState(state => {
      if (state === 'active' && navigation.isFocused()) visit()
    })
    return () => {
      offFocus()
      offState()
    }
  }, [navigation])
}
