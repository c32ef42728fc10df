import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {useLetterSize} from '@/platform/letters'
import {space} from '../look'
import {Span, Text} from '../Text'
import {Card} from './Card'
import {figureWidth} from './figureWidth'

type Props = {
  label: string
  value: string
  /** Smaller, behind the value. */
  unit?: string
  valueColor?: string
  /** Beside two others: a long value is written smaller. */
  isThird?: boolean
}

/** One figure with its name above it; several share a row, and take another one before any is cut. */
export function FigureBox({label, value, unit, valueColor, isThird}: Props) {
  const letterSize = useLetterSize()
  const kind = isThird && value.length > MOST_DIGITS ? 'caption' : 'strong'
  const width = figureWidth(value, kind) + (unit?.length ?? 0) * UNIT_LETTER + 2 * (PADDING + 1)
  return (
    <Card accessible style={[styles.box, {minWidth: Math.max(NARROWEST, width) * letterSize}]}>
      <Text kind="caption" tone="quiet">
        {label}
      </Text>
      <Text bold kind={kind} color={valueColor}>
        {value}
        {!!unit && <Span kind="tiny" tone="quiet" style={styles.unit}>{` ${unit}`}</Span>}
      </Text>
    </Card>
  )
}

export const FigureRow = (props: {children: ReactNode}) => <View style={styles.row} {...props} />

const PADDING = 9
const NARROWEST = 90
/** As many as fit a third of a small phone. */
const MOST_DIGITS = 8
const UNIT_LETTER = 6

const styles = StyleSheet.create({
  row: {flexDirection: 'row', flexWrap: 'wrap', gap: space.s},
  box: {
    flex: 1,
    justifyContent: 'space-between',
    gap: space.xs,
    padding: PADDING,
  },
  unit: {fontWeight: '400'},
})
