import {NavigationContext} from '@react-navigation/native'
import {useContext, useEffect} from 'react'

/**
 * For what lies in a window of its own over a screen, such as a sheet: another screen, say that of a
 * tapped notification, would open beneath it.
 */
export function useCloseWhenCovered(isOpen: boolean, close: () => void): void {
  // Undefined in what belongs to no screen.
  const navigation = useContext(NavigationContext)
  useEffect(
    () => (isOpen ? navigation?.addListener('blur', close) : undefined),
    [navigation, isOpen, close],
  )
}
