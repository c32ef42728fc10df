import dayjs from 'dayjs'
import {useMemo, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {Card} from '@/components/cards/Card'
import {stepped} from '@/components/chart/stepped'
import {useScrub} from '@/components/chart/useScrub'
import {space, tint} from '@/components/look'
import {Span, Text} from '@/components/Text'
import {LIMITS} from '@/data/diagnosticRules'
import {useT} from '@/i18n'
import {formatShort} from '@/region'
import type {ObdDayAggregate} from '@/services/obd/sessionDays'
import {useColors} from '@/stores/theme'
import {barHeight, rangeOf, type TrendMetric, type TrendRange} from './bars'

type Props = {
  /** The oldest first. */
  points: readonly ObdDayAggregate[]
  metric: TrendMetric
  title: string
  /** Written right behind each value. */
  unit?: string
}

/** One figure of each day as a bar; a tap tells that of one day. Nothing when no day has any. */
export function ObdTrendChart({points, metric, title, unit = ''}: Props) {
  const t = useT()
  const [selected, setSelected] = useState<number | null>(null)
  const range = useMemo(() => rangeOf(points, metric), [points, metric])
  if (!range) return null

  const isKnown = (point: ObdDayAggregate) => point[metric] != null
  const chosen = points.find((point, index) => index === selected && isKnown(point))
  const shown = chosen ?? points.findLast(isKnown)
  const {average, lowest, highest} = range
  const written = (value: number) => formatShort(value, 2) + unit
  const [low, high] = tonesOf(metric, range)
  const summary = [
    {tone: 'warning', text: `${t('obd.trend_avg_label')} ${written(average)}`},
    {tone: low, text: `${t('obd.trend_low_label')} ${written(lowest)}`},
    {tone: high, text: `${t('obd.trend_high_label')} ${written(highest)}`},
  ] as const
  return (
    <Card style={styles.card}>
      <View accessible style={styles.head}>
        <Text kind="strong" style={styles.title}>
          {title}
        </Text>
        <Text bold>
          <Span tone="quiet">{shown && dayOf(shown)}: </Span>
          {written(shown?.[metric] ?? 0)}
        </Text>
      </View>
      <View style={styles.summary}>
        {summary.map(({tone, text}, index) => (
          <Text key={text} kind="small" tone={tone}>
            {text}
            {index < summary.length - 1 && <Span tone="quiet">{'  ·  '}</Span>}
          </Text>
        ))}
      </View>
      <View style={styles.chart}>
        <View style={styles.axis}>
          {[highest, lowest].map((value, index) => (
            <Text key={index ? 'lowest' : 'highest'} {...AXIS}>
              {written(value)}
            </Text>
          ))}
        </View>
        <View style={styles.right}>
          <Bars
            label={title}
            spoken={
              chosen
                ? `${dayOf(chosen)}: ${written(chosen[metric] ?? 0)}`
                : summary.map(({text}) => text).join(', ')
            }
            values={points.map(point => point[metric])}
            range={range}
            selected={selected}
            onSelect={setSelected}
          />
          <Days points={points} />
        </View>
      </View>
    </Card>
  )
}

/** Whether the lowest and the highest value are good news. */
function tonesOf(metric: TrendMetric, {lowest, highest}: TrendRange) {
  if (metric === 'drivingScore') return ['error', 'success'] as const
  if (metric !== 'voltageAvg') return ['success', 'error'] as const
  const {weak, tooHigh} = LIMITS.chargingVolts
  const toneOf = (volts: number) => (volts >= weak && volts <= tooHigh ? 'success' : 'error')
  return [toneOf(lowest), toneOf(highest)] as const
}

/** Larger letters would leave the bars no room. */
const AXIS = {kind: 'caption', tone: 'quiet', maxFontSizeMultiplier: 1.4} as const

const dayOf = ({date}: ObdDayAggregate) => dayjs(date).format('DD/MM')

function Days({points}: Pick<Props, 'points'>) {
  const places = [0, Math.floor(points.length / 2), points.length - 1]
  return (
    <View style={styles.days}>
      {places.map((place, index) => (
        <Text key={index} {...AXIS}>
          {points[place] && dayOf(points[place])}
        </Text>
      ))}
    </View>
  )
}

type BarsProps = {
  /** For a screen reader, as is what it says of them. */
  label: string
  spoken: string
  values: readonly (number | null)[]
  range: TrendRange
  selected: number | null
  onSelect(index: number | null): void
}

/** The bars are too narrow to be hit one by one, so a finger may also slide to the day it wants. */
function Bars({label, spoken, values, range, selected, onSelect}: BarsProps) {
  const {primary, text, border} = useColors()
  const [width, setWidth] = useState(0)
  const last = values.length - 1
  const indexAt = (x: number) =>
    Math.min(last, Math.max(0, Math.floor((x / width) * values.length)))
  const {plot, touches} = useScrub({
    onScrub: x => onSelect(indexAt(x)),
    onTap: x => onSelect(indexAt(x) === selected ? null : indexAt(x)),
  })
  /** Days without a drive have nothing to say. */
  function step(by: 1 | -1): void {
    let next = (selected ?? last + 1) + by
    while (values[next] === null) next += by
    if (values[next] !== undefined) onSelect(next)
  }
  return (
    <View
      {...stepped({
        label,
        spoken,
        current: selected ?? last,
        last,
        isStill: true,
        onStep: step,
      })}
      onLayout={({nativeEvent}) => setWidth(nativeEvent.layout.width)}
      style={styles.bars}
      {...plot}
    >
      {values.map((value, index) => (
        <View
          key={index}
          style={[
            styles.bar,
            value === null
              ? {height: EMPTY, backgroundColor: tint(border, 0.6)}
              : {
                  height: value === 0 ? ZERO : `${barHeight(value, range)}%`,
                  backgroundColor: index === selected ? text : primary,
                },
          ]}
        />
      ))}
      <View style={styles.touches} {...touches} />
    </View>
  )
}

const PLOT = 72
const EMPTY = 3
const ZERO = 6

const styles = StyleSheet.create({
  card: {gap: space.s},
  head: {flexDirection: 'row', flexWrap: 'wrap', columnGap: space.s},
  title: {flexGrow: 1, flexShrink: 1},
  summary: {flexDirection: 'row', flexWrap: 'wrap'},
  chart: {flexDirection: 'row', gap: space.s},
  axis: {height: PLOT, justifyContent: 'space-between', minWidth: 36},
  right: {flex: 1, gap: space.xs},
  bars: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    justifyContent: 'space-around',
    gap: 2,
    height: PLOT,
  },
  bar: {flex: 1, maxWidth: 24, borderTopLeftRadius: 3, borderTopRightRadius: 3},
  touches: {position: 'absolute', top: -8, right: 0, bottom: -8, left: 0},
  days: {flexDirection: 'row', justifyContent: 'space-between'},
})
