import type {ReactElement, ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'

type Props = {
  /** The first half of them stands on the left, the others on the right. */
  tiles: readonly ReactElement[]
  children: ReactNode
}

/** Gauges that keep their size in the middle, between two columns of tiles that give way. */
export function SplitCluster({tiles, children}: Props) {
  const half = Math.ceil(tiles.length / 2)
  return (
    <View style={styles.row}>
      <View style={styles.side}>{tiles.slice(0, half)}</View>
      <View style={styles.middle}>{children}</View>
      <View style={styles.side}>{tiles.slice(half)}</View>
    </View>
  )
}

const styles = StyleSheet.create({
  row: {
    flexGrow: 1,
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 16,
  },
  side: {flex: 1, minWidth: 110, maxWidth: 210, justifyContent: 'center', gap: 10},
  middle: {flexShrink: 0, alignItems: 'center'},
})
