import {useMemo, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {Line} from 'react-native-svg'
import {useStore} from 'zustand'
import {Card} from '@/components/cards/Card'
import {useTone} from '@/components/ink'
import {Tag} from '@/components/labels/Tag'
import {radius, space} from '@/components/look'
import {SectionTitle} from '@/components/page/SectionTitle'
import {Text} from '@/components/Text'
import {type TextKey, useT} from '@/i18n'
import {useLetterSize} from '@/platform/letters'
import {formatNumber} from '@/region'
import {useColors} from '@/stores/theme'
import {Dot, TimeChart, useReadPoint} from '../charts/TimeChart'
import {rangeOf, type TimePlot, type TimePoint} from '../charts/timePlot'
import type {ReadingStore} from './useReadings'

type Verdict = {label: TextKey; tone: 'success' | 'warning' | 'error'}

/** Below 12 V a battery hardly starts the engine; a running one charges it with more than 13. */
export const classifyVoltage = (volts: number): Verdict =>
  volts < 12
    ? {label: 'obd.battery_status_weak', tone: 'error'}
    : volts < 13.2
      ? {label: 'obd.battery_status_average', tone: 'warning'}
      : {label: 'obd.battery_status_good', tone: 'success'}

/** How the battery holds its voltage while the page is open. */
export function BatteryTest({readings}: {readings: ReadingStore}) {
  const t = useT()
  const colors = useColors()
  const samples = useStore(readings, ({volts}) => volts)
  const range = rangeOf(samples)
  const current = samples.at(-1)?.v
  const verdict = current === undefined ? undefined : classifyVoltage(current)
  const color = verdict ? colors[verdict.tone] : colors.textSecondary
  return (
    <View style={styles.test}>
      <View style={styles.head}>
        <SectionTitle>{t('obd.battery_test_title')}</SectionTitle>
        {verdict && <Tag icon="car-battery" label={t(verdict.label)} color={color} />}
      </View>
      <View style={styles.figures}>
        <StatCard highlight label={t('obd.battery_current')} value={current} />
        <StatCard label={t('obd.battery_max')} value={range?.max} />
        <StatCard label={t('obd.battery_min')} value={range?.min} />
      </View>
      <VoltageChart samples={samples} accentColor={color} />
    </View>
  )
}

type StatProps = {label: string; value: number | undefined; highlight?: boolean}

function StatCard({label, value, highlight}: StatProps) {
  const letterSize = useLetterSize()
  return (
    <Card style={[styles.figure, {flexBasis: 90 * letterSize}]}>
      <Text kind="heading" tone={highlight ? 'primary' : 'plain'}>
        {value === undefined ? '-' : volts(value)}
      </Text>
      <Text kind="caption" tone="quiet">
        {label}
      </Text>
    </Card>
  )
}

const volts = (value: number) => `${formatNumber(value, 2)}V`

const HEIGHT = 130
/** Beside the plot: its scale, and room for half of the last dot. */
const AXIS = 42
const END = 8

function VoltageChart({
  samples,
  accentColor,
}: {
  samples: readonly TimePoint[]
  accentColor: string
}) {
  const t = useT()
  const {border} = useColors()
  const [width, setWidth] = useState(0)
  const [selected, read] = useReadPoint(samples)
  const plot = useMemo(() => plotOf(samples, width), [samples, width])
  const newest = samples.at(-1)
  const accent = useTone('plain', accentColor)
  const shown = selected ?? newest
  if (!shown || samples.length < 2) {
    return (
      <Card style={styles.sampling}>
        <Text tone="quiet">{t('obd.battery_sampling')}</Text>
      </Card>
    )
  }
  const current = t('obd.battery_current')
  return (
    <Card style={styles.chart}>
      <View style={styles.ends}>
        <Text kind="small" tone="quiet">
          {selected ? seconds(selected) : current}
        </Text>
        <Text kind="heading" color={selected ? undefined : accent}>
          {volts(shown.v)}
        </Text>
      </View>
      <View
        style={{height: HEIGHT}}
        onLayout={({nativeEvent}) => setWidth(nativeEvent.layout.width)}
      >
        {width > 0 && (
          <TimeChart
            points={samples}
            plot={plot}
            color={accentColor}
            opacity={0.12}
            label={t('obd.battery_test_title')}
            spoken={point => `${volts(point.v)}, ${seconds(point)}`}
            selected={selected}
            onRead={read}
          >
            {[1, HEIGHT - 1].map(y => (
              <Line key={y} x1={AXIS} x2={width - END} y1={y} y2={y} stroke={border} />
            ))}
            {newest && <Dot plot={plot} point={newest} color={accentColor} />}
          </TimeChart>
        )}
        <View style={styles.scale}>
          {[plot.top, plot.bottom].map(value => (
            <Text key={value} {...SCALE}>
              {`${formatNumber(value, 1)}V`}
            </Text>
          ))}
        </View>
      </View>
    </Card>
  )
}

/** Larger letters would reach into the line. */
const SCALE = {kind: 'caption', tone: 'quiet', maxFontSizeMultiplier: 1.1} as const

const seconds = ({t}: TimePoint) => `${Math.round(t / 1000)}s`

function plotOf(samples: readonly TimePoint[], width: number): TimePlot {
  const {min, max} = rangeOf(samples) ?? {min: 0, max: 0}
  const air = Math.max(0.1, (max - min) * 0.15)
  return {
    left: AXIS,
    width: width - AXIS - END,
    height: HEIGHT,
    from: samples[0]?.t ?? 0,
    to: samples.at(-1)?.t ?? 0,
    bottom: min - air,
    top: max + air,
  }
}

const styles = StyleSheet.create({
  test: {gap: space.m},
  head: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.m},
  figures: {flexDirection: 'row', flexWrap: 'wrap', gap: space.s},
  figure: {flexGrow: 1, alignItems: 'center', padding: space.m},
  sampling: {height: 170, alignItems: 'center', justifyContent: 'center'},
  chart: {padding: 13, gap: space.s, borderRadius: radius.m},
  ends: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between'},
  scale: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    justifyContent: 'space-between',
    pointerEvents: 'none',
  },
})
