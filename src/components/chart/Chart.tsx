import {type ReactNode, useId, useMemo, useState} from 'react'
import {StyleSheet, View, type ViewStyle} from 'react-native'
import Svg from 'react-native-svg'
import {type Translate, useT} from '@/i18n'
import {useColors} from '@/stores/theme'
import {space} from '../look'
import type {BarColors} from './barColors'
import {ChartCaptions} from './ChartCaptions'
import {ChartHeader, type ChartMode, ModeToggle} from './ChartHeader'
import {Backdrop, Bars, CurrentBar, LineSeries, type Plot, Selection} from './layers'
import {
  averageOf,
  type ChartPoint,
  type ForecastPoint,
  horizontalScale,
  OVERHANG,
  trendBadgePctFor,
  verticalScale,
} from './series'
import {stepped} from './stepped'
import {useScrub} from './useScrub'

/** How the user looks at the chart. */
export type Reading = {mode: ChartMode; selectedIndex?: number}

export type ChartProps = Pick<BarColors, 'statusColorByAverage' | 'barColorForValue'> & {
  /** The oldest first. */
  points: readonly ChartPoint[]
  /** "#rrggbb" */
  color: string
  valueFormatter(value: number): string
  /** What a screen reader calls it, unless that is its header label. */
  name?: string
  /** Shown while no point is selected, as is `summaryValue`. */
  headerLabel?: string
  summaryValue?: number
  /** The header shows the last value and its change instead. */
  trendBadge?: boolean
  centerHeaderSlot?: ReactNode
  /** A tap on the plot opens a point. The page then still scrolls under a finger that moves up or down. */
  onPointPress?(index: number, point: ChartPoint): void
  tapHint?: string
  showAverage?: boolean
  forecastPoint?: ForecastPoint
  /** Ignored unless there is one value for each point. */
  comparePoints?: readonly number[]
  compareCaption?: string
  compact?: boolean
  height?: number
  reading: Reading
  onRead(reading: Reading): void
}

export function Chart({comparePoints, forecastPoint, reading, onRead, ...props}: ChartProps) {
  const {points, color, valueFormatter, compact, height = 120} = props
  const {mode, selectedIndex} = reading
  const t = useT()
  const [width, setWidth] = useState(0)
  const average = useMemo(() => averageOf(points), [points])
  const showsAverage = props.showAverage && points.some(({isPartial}) => !isPartial)
  const compared = comparePoints?.length === points.length ? comparePoints : undefined
  const forecast = forecastPoint && points[forecastPoint.index] && forecastPoint

  const plot = useMemo<Plot>(
    () => ({
      points,
      width,
      height,
      across: horizontalScale(points.length, width, mode === 'bar'),
      yOf: verticalScale({points, forecastPoint, comparePoints: compared}, height, mode === 'bar'),
    }),
    [points, forecastPoint, compared, width, height, mode],
  )

  return (
    <View>
      <Header
        {...props}
        reading={reading}
        change={mode === 'line' ? trendBadgePctFor(points, forecastPoint) : null}
        toggle={
          !compact && (
            <ModeToggle
              mode={mode}
              color={color}
              onChange={chosen => onRead({...reading, mode: chosen})}
            />
          )
        }
      />
      <PlotArea
        plot={plot}
        label={props.name ?? props.headerLabel}
        summary={spokenSummary(props, average, t)}
        valueFormatter={valueFormatter}
        onWidth={setWidth}
        selected={selectedIndex}
        onSelect={index => {
          if (index !== selectedIndex) onRead({mode, selectedIndex: index})
        }}
        onPointPress={props.onPointPress}
      >
        <Backdrop
          plot={plot}
          color={color}
          average={showsAverage ? average : undefined}
          forecast={forecast}
          comparePoints={compared}
        />
        <Series {...props} plot={plot} average={average} reading={reading} />
      </PlotArea>
      <ChartCaptions
        firstLabel={points[0]?.label}
        lastLabel={points.at(-1)?.label}
        average={showsAverage ? valueFormatter(average) : undefined}
        forecast={forecast && valueFormatter(forecast.value)}
        compare={compared && props.compareCaption}
        hint={props.tapHint}
        compact={compact}
      />
    </View>
  )
}

type HeaderProps = Omit<ChartProps, 'onRead'> & {change: number | null; toggle: ReactNode}

/** Reads out the selected point, else the whole series. */
function Header({reading, change, toggle, ...props}: HeaderProps) {
  const {points, color, trendBadge, headerLabel, summaryValue, valueFormatter} = props
  const selected = points[reading.selectedIndex ?? -1]
  const last = points.at(-1)
  const lastValue = last?.value ?? 0
  const summary = trendBadge ? lastValue : (summaryValue ?? lastValue)
  return (
    <ChartHeader
      label={selected?.label ?? headerLabel ?? (trendBadge ? last?.label : '') ?? ''}
      value={valueFormatter(selected?.value ?? summary)}
      valueColor={selected ? undefined : color}
      change={trendBadge && !selected ? change : null}
      compact={props.compact}
      slot={props.centerHeaderSlot}
      toggle={toggle}
    />
  )
}

type PlotAreaProps = Pick<ChartProps, 'valueFormatter' | 'onPointPress'> & {
  plot: Plot
  /** For a screen reader, as is the summary, which it says until a point is selected. */
  label: string | undefined
  summary: string
  onWidth(width: number): void
  selected?: number
  onSelect(index: number): void
  children: ReactNode
}

function PlotArea(props: PlotAreaProps) {
  const {plot, label, summary, valueFormatter, onWidth, onSelect, onPointPress, children} = props
  const last = plot.points.length - 1
  const point = plot.points[props.selected ?? -1]
  const selected = point && props.selected

  function open(index: number) {
    const point = plot.points[index]
    onSelect(index)
    if (point) onPointPress?.(index, point)
  }
  const {plot: scrub, touches} = useScrub({
    onScrub: x => onSelect(plot.across.nearest(x)),
    onTap: onPointPress && (x => open(plot.across.nearest(x))),
  })
  return (
    <View
      {...stepped({
        label,
        current: selected ?? last,
        last,
        spoken: point ? `${point.label}: ${valueFormatter(point.value)}` : summary,
        isStill: true,
        // The first step leads to the newest point.
        onStep: by => onSelect(Math.max(0, Math.min(last, (selected ?? last + 1) + by))),
        onOpen: onPointPress && (() => open(selected ?? last)),
      })}
      onLayout={({nativeEvent}) => onWidth(nativeEvent.layout.width)}
      style={[styles.plot, {height: plot.height}]}
      {...scrub}
    >
      {plot.width > 0 && (
        // Reaches lower, for the dot of a last value of 0.
        <Svg width={plot.width} height={plot.height + OVERHANG} style={[styles.drawing]}>
          {children}
        </Svg>
      )}
      <View style={StyleSheet.absoluteFill} {...touches} />
    </View>
  )
}

type SeriesProps = Pick<
  ChartProps,
  'color' | 'statusColorByAverage' | 'barColorForValue' | 'reading'
> & {plot: Plot; average: number}

function Series({plot, average, reading, ...props}: SeriesProps) {
  const {color, statusColorByAverage, barColorForValue} = props
  const {success: successHex, error: errorHex} = useColors()
  const sheen = useId()
  const fills = useMemo<BarColors>(
    () => ({color, statusColorByAverage, barColorForValue, successHex, errorHex}),
    [color, statusColorByAverage, barColorForValue, successHex, errorHex],
  )
  const {mode, selectedIndex} = reading
  if (mode === 'line') {
    return (
      <>
        <LineSeries plot={plot} color={color} />
        {selectedIndex !== undefined && <Selection plot={plot} index={selectedIndex} />}
      </>
    )
  }
  const bars = {plot, average, fills, sheen}
  return (
    <>
      <Bars {...bars} />
      <CurrentBar {...bars} index={selectedIndex ?? plot.points.length - 1} />
    </>
  )
}

type Spoken = Pick<ChartProps, 'points' | 'valueFormatter'>

function spokenSummary({points, valueFormatter}: Spoken, average: number, t: Translate): string {
  const highest = points.reduce((best, point) => (point.value > best.value ? point : best))
  return t('common.chart_a11y_summary', {
    count: points.length,
    average: valueFormatter(average),
    max: valueFormatter(highest.value),
    maxLabel: highest.label,
  })
}

// In a browser the page still scrolls under a finger that moves up or down.
const sideways = {touchAction: 'pan-y'} as ViewStyle

const styles = StyleSheet.create({
  plot: {marginTop: space.xs, marginHorizontal: -OVERHANG, userSelect: 'none', ...sideways},
  drawing: {flexShrink: 0},
})
