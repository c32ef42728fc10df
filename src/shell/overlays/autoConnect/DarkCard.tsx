import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import {Ground} from '@/components/Ground'
import {radius, space} from '@/components/look'

/** Lies at the bottom of every screen, which goes on working behind it. */
export function DarkCard({label, children}: {label: string; children: ReactNode}) {
  const {bottom} = useSafeAreaInsets()
  return (
    <View style={[styles.place, {bottom: bottom + space.m}]}>
      <Ground role="dialog" aria-label={label} color="#0f172a" style={styles.card}>
        {children}
      </Ground>
    </View>
  )
}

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
