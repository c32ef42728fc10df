import type {ReactNode} from 'react'
import {StyleSheet, type TextStyle, View} from 'react-native'
import {useLetterSize} from '@/platform/letters'
import {useColors} from '@/stores/theme'
import {space, tintOn} from '../look'

type Props = {
  children: ReactNode
  /** The least width of the field, in points. The usual one is enough for a million or any odometer. */
  narrowest?: number
  /** Buttons that fill the field without typing, such as the microphone. */
  aids?: ReactNode
}

/** A field and the buttons beside it, which move below it where texts are large. */
export function AidedRow({children, narrowest = 120, aids}: Props) {
  const letters = useLetterSize()
  return (
    <View style={styles.row}>
      <View style={[styles.field, {flexBasis: narrowest * letters}]}>{children}</View>
      {aids && <View style={styles.aids}>{aids}</View>}
    </View>
  )
}

/** The look of a field that an aid has just filled. */
export function useHighlight(on: boolean | undefined): TextStyle | undefined {
  const {surface, primary} = useColors()
  if (!on) return undefined
  return {
    ...styles.highlighted,
    borderColor: primary,
    backgroundColor: tintOn(surface, primary, 0.1),
  }
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.s},
  field: {flexGrow: 1, flexShrink: 1},
  aids: {flexDirection: 'row', flexWrap: 'wrap', maxWidth: '100%', gap: space.s},
  // The wider border grows outwards, so that nothing moves.
  highlighted: {borderWidth: 2, margin: -1},
})
