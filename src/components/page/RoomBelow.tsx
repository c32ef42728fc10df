import {createContext, type ReactNode, useContext, useMemo} from 'react'
import {
  type EdgeInsets,
  SafeAreaInsetsContext,
  useSafeAreaInsets,
} from 'react-native-safe-area-context'

const OfWindow = createContext<EdgeInsets | null>(null)

/**
 * Tells a screen how much of its lower end is covered, by the phone's own bar or by what floats there. Lists run on
 * underneath and keep that room below their last row.
 */
export function RoomBelow({room, children}: {room: number; children: ReactNode}) {
  const insets = useSafeAreaInsets()
  const ofScreen = useMemo(() => ({...insets, bottom: room}), [insets, room])
  return (
    <OfWindow value={insets}>
      <SafeAreaInsetsContext value={ofScreen}>{children}</SafeAreaInsetsContext>
    </OfWindow>
  )
}

/** The phone's own insets, for what opens over the whole window. */
export function useWindowInsets(): EdgeInsets {
  const ofScreen = useSafeAreaInsets()
  return useContext(OfWindow) ?? ofScreen
}
