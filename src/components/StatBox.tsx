import type {ReactNode} from 'react'
import {StyleSheet, Text, useWindowDimensions, View} from 'react-native'
import {useColors} from '@/stores/theme'
import {Card} from './Card'
import {space, type} from './look'

type Props = {label: string; value: string; valueColor?: string}

/** One figure with its name above it; several share a row in equal parts. */
export function StatBox({label, value, valueColor}: Props) {
  const {text, textSecondary} = useColors()
  const {width, fontScale} = useWindowDimensions()
  return (
    <Card style={[styles.box, {flexBasis: NARROWEST * fontScale}]}>
      <Text style={[styles.label, {color: textSecondary}]}>{label}</Text>
      <Text
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={0.8}
        style={[styles.value, {color: valueColor ?? text, fontSize: sizeFor(value, width)}]}
      >
        {value}
      </Text>
    </Card>
  )
}

export const StatRow = (props: {children: ReactNode}) => <View style={styles.row} {...props} />

/** Three of them fill a phone; with large letters the last one takes a line of its own. */
const NARROWEST = 100

/** So that it fits into a third of the phone. A browser doesn't shrink it by itself. */
function sizeFor({length}: string, screenWidth: number): number {
  const charactersAtFullSize = (screenWidth - 114) / 25
  return Math.max(12, Math.min(15, (15 * charactersAtFullSize) / length))
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', flexWrap: 'wrap', gap: space.s},
  box: {
    flexGrow: 1,
    justifyContent: 'space-between',
    gap: space.xs,
    paddingHorizontal: 10,
    paddingVertical: 10,
  },
  label: type.caption,
  value: {...type.strong, fontWeight: '700'},
})
