import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {Card} from '@/components/cards/Card'
import {figureWidth} from '@/components/cards/figureWidth'
import {Chevron} from '@/components/icons/Chevron'
import type {IconName} from '@/components/icons/Icon'
import {LineIcon} from '@/components/icons/LineIcon'
import {useTone} from '@/components/ink'
import {ROW, space} from '@/components/look'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {useLetterSize} from '@/platform/letters'
import {type Figure, formatNumber, formatShort, NO_VALUE} from '@/region'
import {useColors} from '@/stores/theme'

export function fmtNum(count: Figure): string {
  const number = Number(count ?? 0)
  return Number.isFinite(number) ? formatNumber(number, 0) : NO_VALUE
}

/** As the server rounded it. */
export const fmtPct = (percent: Figure): string =>
  `${Number(percent) > 0 ? '+' : ''}${formatShort(Number(percent ?? 0), 1)}%`

/** The sum that a report is about, whole on one line. */
export const TotalFigure = ({value}: {value: string}) => (
  <Text kind={value.length > LONG ? 'title' : 'figure'} tone="primary" maxFontSizeMultiplier={1.1}>
    {value}
  </Text>
)

const LONG = 11

type StatCardProps = {
  icon: IconName
  label: string
  value: string
  /** An empty one keeps its line, so that the figure is level with the next card's. */
  sub?: string
  onPress?(): void
  valueColor?: string
}

/** One figure, with what it is made of and the way to its records. */
export function StatCard({icon, label, value, sub, onPress, valueColor}: StatCardProps) {
  const quiet = useTone('quiet')
  const minWidth =
    Math.max(NARROWEST, figureWidth(value, 'heading') + 2 * space.m) * useLetterSize()
  return (
    <Card accessible onPress={onPress} style={[styles.stat, {minWidth}]}>
      <View style={styles.head}>
        <LineIcon name={icon} kind="small" size={12} color={quiet} />
        <Text kind="small" tone="quiet" style={styles.fill}>
          {label}
        </Text>
      </View>
      <View style={styles.figure}>
        <Text kind="heading" color={valueColor} style={styles.fill}>
          {value}
        </Text>
        {onPress && <Chevron />}
      </View>
      {sub !== undefined && (
        <Text kind="caption" tone="quiet">
          {sub || '\u00a0'}
        </Text>
      )}
    </Card>
  )
}

const NARROWEST = 140

/** Two cards side by side, below each other with large letters or long figures. */
export const StatCards = (props: {children: ReactNode}) => <View style={styles.stats} {...props} />

export const SectionCard = ({title, children}: {title: string; children: ReactNode}) => (
  <Card style={styles.section}>
    <Text role="heading" kind="strong">
      {title}
    </Text>
    {children}
  </Card>
)

type Row = {label: string; value: string; valueColor?: string; onPress?(): void}

/** The rows that aren't `false`, each with its value at the right. */
export const CardRows = ({rows}: {rows: readonly (Row | false)[]}) => (
  <View>
    {rows
      .filter(row => row !== false)
      .map((row, index) => (
        <CardRow key={`${index} ${row.label}`} index={index} {...row} />
      ))}
  </View>
)

function CardRow({label, value, index, valueColor, onPress}: Row & {index: number}) {
  const {border} = useColors()
  const Line = onPress ? Touch : View
  return (
    <Line
      accessible
      onPress={onPress}
      style={[styles.row, index > 0 && [styles.divided, {borderTopColor: border}]]}
    >
      <Text tone="quiet" style={styles.label}>
        {label}
      </Text>
      <View style={styles.end}>
        <Text bold color={valueColor} style={styles.value}>
          {value}
        </Text>
        {onPress && <Chevron />}
      </View>
    </Line>
  )
}

const styles = StyleSheet.create({
  fill: {flex: 1},
  stats: {flexDirection: 'row', flexWrap: 'wrap', gap: space.m},
  stat: {flex: 1, gap: 2, padding: space.m},
  // A second line of a label pushes down the figures of both cards.
  head: {flexDirection: 'row', flexGrow: 1, gap: 6},
  figure: {flexDirection: 'row', alignItems: 'center'},
  section: {gap: space.s},
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignContent: 'center',
    alignItems: 'center',
    justifyContent: 'flex-start',
    columnGap: space.s,
    minHeight: ROW,
    paddingVertical: space.xs,
  },
  divided: {borderTopWidth: StyleSheet.hairlineWidth},
  label: {flexGrow: 1, flexShrink: 1},
  end: {
    flexDirection: 'row',
    alignItems: 'center',
    flexShrink: 1,
    gap: space.s,
    marginLeft: 'auto',
  },
  value: {flexShrink: 1, textAlign: 'right'},
})
