import {memo, startTransition, useEffect, useState} from 'react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {Glyph, type IconName} from './Icon'

type Props = {
  icons: readonly IconName[]
  /** Side of the square around each icon. */
  cell: number
  color: string
  opacity: number
}

/** A faint field of icons over the whole window. Takes no touches. */
export function IconPattern({opacity, ...cells}: Props) {
  const {width, height} = useWindowDimensions()
  const [isDrawn, setDrawn] = useState(false)
  // Dozens of icons would hold up the screen that they decorate.
  useEffect(() => startTransition(() => setDrawn(true)), [])
  return (
    <View style={[styles.layer, {opacity}]} aria-hidden>
      {isDrawn && (
        <Cells
          columns={Math.ceil(width / cells.cell) + 1}
          rows={Math.ceil(height / cells.cell) + 2}
          {...cells}
        />
      )}
    </View>
  )
}

const ROTATIONS = [0, 15, -10, 20]

type CellsProps = Omit<Props, 'opacity'> & {columns: number; rows: number}

const Cells = memo(({columns, rows, icons, cell: side, color}: CellsProps) =>
  Array.from({length: columns * rows}, (_, cell) => (
    <View
      key={cell}
      style={[
        styles.cell,
        {
          width: side,
          height: side,
          left: (cell % columns) * side,
          top: Math.floor(cell / columns) * side,
          transform: [{rotate: `${ROTATIONS[cell % ROTATIONS.length]}deg`}],
        },
      ]}
    >
      <Glyph name={icons[cell % icons.length] ?? 'car'} size={28} color={color} />
    </View>
  )),
)

const styles = StyleSheet.create({
  layer: {...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none'},
  cell: {position: 'absolute', alignItems: 'center', justifyContent: 'center'},
})
