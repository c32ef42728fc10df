import {memo, useId} from 'react'
import {Circle, G, Line, LinearGradient, Path, Polyline, Rect, Stop} from 'react-native-svg'
import {useColors} from '@/stores/theme'
import {type BarColors, resolveBarFill} from './barColors'
import {
  type ChartPoint,
  type ForecastPoint,
  type HorizontalScale,
  OVERHANG,
  smoothLinePath,
} from './series'

/** Where a series stands in its plot. Stays the same object while a finger moves over it. */
export type Plot = {
  points: readonly ChartPoint[]
  width: number
  height: number
  across: HorizontalScale
  yOf(value: number): number
}

type BackdropProps = {
  plot: Plot
  color: string
  average?: number
  forecast?: ForecastPoint
  comparePoints?: readonly number[]
}

/** What stands behind the series: its edges, and what it is measured against. */
export const Backdrop = memo(({plot, color, average, forecast, comparePoints}: BackdropProps) => {
  const {border, card, textSecondary} = useColors()
  const {points, width, height, across, yOf} = plot
  const forecastX = forecast ? across.xOf(forecast.index) : 0
  const forecastFrom = forecast && points[forecast.index]
  const ends = {x1: OVERHANG, x2: width - OVERHANG}
  return (
    <>
      <Line {...ends} y1={1} y2={1} stroke={border} strokeWidth={1} />
      <Line {...ends} y1={height - 1} y2={height - 1} stroke={border} strokeWidth={1} />
      {average !== undefined && (
        <Line
          {...ends}
          y1={yOf(average)}
          y2={yOf(average)}
          stroke={textSecondary}
          strokeWidth={1}
          strokeDasharray="4 4"
          opacity={0.6}
        />
      )}
      {forecast && forecastFrom && (
        <>
          <Line
            x1={forecastX}
            x2={forecastX}
            y1={yOf(forecastFrom.value)}
            y2={yOf(forecast.value)}
            stroke={color}
            strokeWidth={2}
            strokeDasharray="3 3"
            opacity={0.6}
          />
          <Circle
            cx={forecastX}
            cy={yOf(forecast.value)}
            r={5}
            fill={card}
            stroke={color}
            strokeWidth={2}
            strokeDasharray="2 2"
          />
        </>
      )}
      {comparePoints && (
        <Polyline
          points={comparePoints.map((value, i) => `${across.xOf(i)},${yOf(value)}`).join(' ')}
          fill="none"
          stroke={color}
          strokeWidth={1.5}
          strokeDasharray="5 3"
          strokeLinejoin="round"
          strokeLinecap="round"
          opacity={0.45}
        />
      )}
    </>
  )
})

type SeriesProps = {plot: Plot; color: string}

/** The curve, the shade under it and its last point. */
export const LineSeries = memo(({plot, color}: SeriesProps) => {
  const gradient = useId()
  const {points, height, across, yOf} = plot
  const last = points.length - 1
  const line = smoothLinePath(points.map(({value}, i) => ({x: across.xOf(i), y: yOf(value)})))
  return (
    <>
      <LinearGradient id={gradient} x1={0} y1={0} x2={0} y2={1}>
        <Stop offset={0} stopColor={color} stopOpacity={0.32} />
        <Stop offset={1} stopColor={color} stopOpacity={0} />
      </LinearGradient>
      <Path
        d={`${line} L${across.xOf(last)},${height} L${across.xOf(0)},${height} Z`}
        fill={`url(#${gradient})`}
      />
      <Path
        d={line}
        fill="none"
        stroke={color}
        strokeWidth={3}
        strokeLinejoin="round"
        strokeLinecap="round"
      />
      <Marker plot={plot} index={last} color={color} glow={0.18} />
    </>
  )
})

type MarkerProps = {plot: Plot; index: number; color: string; glow: number}

function Marker({plot, index, color, glow}: MarkerProps) {
  const {card} = useColors()
  const value = plot.points[index]?.value
  if (value === undefined) return null
  const place = {cx: plot.across.xOf(index), cy: plot.yOf(value)}
  return (
    <>
      <Circle {...place} r={11} fill={color} opacity={glow} />
      <Circle {...place} r={7} fill={card} />
      <Circle {...place} r={5} fill={color} />
    </>
  )
}

/** The vertical line under the finger that reads a chart. */
export function SelectionLine({x, height}: {x: number; height: number}) {
  const {textSecondary} = useColors()
  return (
    <Line x1={x} x2={x} y1={0} y2={height} stroke={textSecondary} strokeWidth={1} opacity={0.5} />
  )
}

/** The selected point of a line. A newer series may be too short to have it. */
export function Selection({plot, index}: {plot: Plot; index: number}) {
  const {text} = useColors()
  if (!plot.points[index]) return null
  const x = plot.across.xOf(index)
  return (
    <>
      <SelectionLine x={x} height={plot.height} />
      <Marker plot={plot} index={index} color={text} glow={0.12} />
    </>
  )
}

type BarsProps = {
  plot: Plot
  average: number
  fills: BarColors
  /** Names the gradient that all bars share. */
  sheen: string
}

/** Where its colour says something about a bar, the others don't fade behind the current one. */
const isCoded = ({barColorForValue, statusColorByAverage}: BarColors): boolean =>
  !!barColorForValue || !!statusColorByAverage

export const Bars = memo((bars: BarsProps) => (
  <>
    <LinearGradient id={bars.sheen} x1={0} y1={0} x2={0} y2={1}>
      <Stop offset={0} stopColor="#ffffff" stopOpacity={0.35} />
      <Stop offset={0.45} stopColor="#ffffff" stopOpacity={0} />
      <Stop offset={1} stopColor="#000000" stopOpacity={0.18} />
    </LinearGradient>
    <G opacity={isCoded(bars.fills) ? 1 : 0.45}>
      {bars.plot.points.map((_, index) => (
        <Bar key={index} index={index} {...bars} />
      ))}
    </G>
  </>
))

/** Covers its own bar, so that the others needn't be drawn again when another one becomes current. */
export function CurrentBar(props: BarsProps & {index: number}) {
  const {text} = useColors()
  return <Bar {...props} outline={isCoded(props.fills) ? text : undefined} />
}

type BarProps = BarsProps & {index: number; outline?: string}

function Bar({plot, index, average, fills, sheen, outline}: BarProps) {
  const value = plot.points[index]?.value
  if (value === undefined) return null
  const {barWidth, xOf} = plot.across
  const y = plot.yOf(value)
  const box = {
    x: xOf(index) - barWidth / 2,
    y,
    width: barWidth,
    height: Math.max(1, plot.height - y),
    rx: 3,
  }
  const fill = resolveBarFill(value, average > 0 ? value / average : 1, fills)
  return (
    <>
      <Rect {...box} fill={fill} stroke={outline} strokeWidth={outline ? 1.5 : 0} />
      <Rect {...box} fill={`url(#${sheen})`} />
    </>
  )
}
