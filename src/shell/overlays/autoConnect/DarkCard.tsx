import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import {Ground} from '@/components/Ground'
import {radius, space} from '@/components/look'

/** Lies over the lower part of every screen, which goes on working behind it. */
export function DarkCard({label, children}: {label: string; children: ReactNode}) {
  const {bottom} = useSafeAreaInsets()
  return (
    <View style={[styles.place, {bottom: bottom + ABOVE_TABS}]}>
      <Ground role="dialog" aria-label={label} color="#0f172a" style={styles.card}>
        {children}
      </Ground>
    </View>
  )
}

/** The tabs stay in reach, and the pill that says the same lies behind it. */
const ABOVE_TABS = 78

const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    left: space.m,
    right: space.m,
    alignItems: 'center',
    pointerEvents: 'box-none',
  },
  card: {
    width: '100%',
    maxWidth: 520,
    padding: space.l,
    gap: space.m,
    borderWidth: 1,
    borderColor: '#334155',
    borderRadius: radius.l,
  },
})
