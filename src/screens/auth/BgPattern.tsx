import {memo} from 'react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {Icon, type IconName} from '@/components/Icon'

const CELL = 90
const ICONS: readonly IconName[] = [
  'gas-pump',
  'tint',
  'car',
  'car-side',
  'oil-can',
  'wrench',
  'gas-pump',
  'tint',
  'car',
]
const ROTATIONS = [0, 15, -10, 20]

/** A faint field of icons behind the sign-in screens. */
export const BgPattern = memo(function BgPattern() {
  const {width, height} = useWindowDimensions()
  const columns = Math.ceil(width / CELL) + 1
  const rows = Math.ceil(height / CELL) + 2
  return (
    <View style={styles.layer} aria-hidden>
      {Array.from({length: columns * rows}, (_, cell) => (
        <View
          key={cell}
          style={[
            styles.cell,
            {
              left: (cell % columns) * CELL,
              top: Math.floor(cell / columns) * CELL,
              transform: [{rotate: `${ROTATIONS[cell % ROTATIONS.length]}deg`}],
            },
          ]}
        >
          <Icon name={ICONS[cell % ICONS.length] ?? 'car'} size={28} color="#ffffff" />
        </View>
      ))}
    </View>
  )
})

const styles = StyleSheet.create({
  layer: {...StyleSheet.absoluteFill, overflow: 'hidden', opacity: 0.07, pointerEvents: 'none'},
  cell: {
    position: 'absolute',
    width: CELL,
    height: CELL,
    alignItems: 'center',
    justifyContent: 'center',
  },
})
