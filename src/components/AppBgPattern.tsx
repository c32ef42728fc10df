import {memo} from 'react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {useThemeStore} from '@/stores/theme'
import {Icon, type IconName} from './Icon'

const CELL = 96
const ICONS: readonly IconName[] = [
  'gas-pump',
  'tint',
  'car',
  'car-side',
  'oil-can',
  'wrench',
  'car-side',
  'gas-pump',
  'tint',
  'car',
]
const ROTATIONS = [0, 15, -10, 20]

/** The faint field of icons behind a screen's content. Takes no touches. */
export function AppBgPattern({opacity}: {opacity?: number}) {
  const {width, height} = useWindowDimensions()
  const {mode, colors} = useThemeStore()
  const faint = mode === 'light' ? 0.04 : 0.055
  return (
    <View style={[styles.layer, {opacity: opacity ?? faint}]} aria-hidden>
      <Cells
        columns={Math.ceil(width / CELL) + 1}
        rows={Math.ceil(height / CELL) + 2}
        color={colors.text}
      />
    </View>
  )
}

type CellsProps = {columns: number; rows: number; color: string}

const Cells = memo(({columns, rows, color}: CellsProps) =>
  Array.from({length: columns * rows}, (_, cell) => (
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
      <Icon name={ICONS[cell % ICONS.length] ?? 'car'} size={28} color={color} />
    </View>
  )),
)

const styles = StyleSheet.create({
  layer: {...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none'},
  cell: {
    position: 'absolute',
    width: CELL,
    height: CELL,
    alignItems: 'center',
    justifyContent: 'center',
  },
})
