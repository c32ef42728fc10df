import {type ReactNode, useMemo, useState} from 'react'
import {StyleSheet, View, type ViewStyle} from 'react-native'
import Svg, {Circle, Path} from 'react-native-svg'
import {SelectionLine} from '@/components/chart/layers'
import {stepped} from '@/components/chart/stepped'
import {useScrub} from '@/components/chart/useScrub'
import {round} from '@/data/figures'
import {useColors} from '@/stores/theme'
import {nearestTo, pointAt, stretchesOf, type TimePlot, type TimePoint, xOf, yOf} from './timePlot'

/** The point that a finger or a key has picked on a chart; undefined while none is, and the newest counts. */
export function useReadPoint(points: readonly TimePoint[]) {
  const [t, setTime] = useState<number>()
  const read = (point: TimePoint | undefined) => setTime(point?.t)
  // The series goes on meanwhile, and may have dropped that point.
  return [t === undefined ? undefined : nearestTo(points, t), read] as const
}

type Props = {
  /** The oldest first, and at least one. */
  points: readonly TimePoint[]
  plot: TimePlot
  /** The opacity of the area under the line. */
  opacity: number
  color: string
  /** The chart's name for a screen reader. */
  label: string
  /** A point in words, with its time, for a screen reader. */
  spoken(point: TimePoint): string
  selected: TimePoint | undefined
  onRead(point: TimePoint | undefined): void
  /** Drawn over the line. */
  children?: ReactNode
}

/** A line over time, broken where nothing was known, that is read off with a finger, with the arrow keys or by a screen reader's swipes. */
export function TimeChart(props: Props) {
  const {points, plot, opacity, color, label, spoken, selected, onRead, children} = props
  const {text} = useColors()
  const {line, area} = useMemo(() => pathsOf(points, plot), [points, plot])
  const {plot: scrub, touches} = useScrub({
    onScrub: x => onRead(pointAt(plot, points, x)),
    onEnd: () => onRead(undefined),
  })
  const last = points.length - 1
  const current = selected ? points.indexOf(selected) : last

  function step(direction: 1 | -1): void {
    // Some twenty steps lead through any series; one beyond its end follows the newest point again.
    const next = Math.max(0, current + direction * Math.ceil(points.length / 20))
    onRead(next < last ? points[next] : undefined)
  }
  const point = points[current]
  return (
    <View
      {...stepped({
        label,
        current,
        last,
        spoken: point && spoken(point),
        isStill: !!selected,
        onStep: step,
      })}
      style={[styles.chart, {height: plot.height}]}
      {...scrub}
      onBlur={() => onRead(undefined)}
    >
      <Svg width="100%" height={plot.height}>
        <Path d={area} fill={color} opacity={opacity} />
        <Path
          d={line}
          fill="none"
          stroke={color}
          strokeWidth={2}
          strokeLinejoin="round"
          strokeLinecap="round"
        />
        {children}
        {selected && (
          <>
            <SelectionLine x={xOf(plot, selected.t)} height={plot.height} />
            <Dot plot={plot} point={selected} color={text} />
          </>
        )}
      </Svg>
      <View style={StyleSheet.absoluteFill} {...touches} />
    </View>
  )
}

export function Dot({plot, point, color}: {plot: TimePlot; point: TimePoint; color: string}) {
  const {card} = useColors()
  const place = {cx: xOf(plot, point.t), cy: yOf(plot, point.v)}
  return (
    <>
      <Circle {...place} r={7} fill={card} />
      <Circle {...place} r={5} fill={color} />
    </>
  )
}

function pathsOf(points: readonly TimePoint[], plot: TimePlot) {
  const paths = stretchesOf(points).map(stretch => {
    const places = stretch.map(({t, v}) => ({x: round(xOf(plot, t), 1), y: round(yOf(plot, v), 1)}))
    // A single point is drawn as a line to itself, whose round ends make it a dot.
    const ends = places.length > 1 ? places : [...places, ...places]
    const line = `M${ends.map(({x, y}) => `${x},${y}`).join(' L')}`
    const {height} = plot
    return {line, area: `${line} L${places.at(-1)?.x},${height} L${places[0]?.x},${height} Z`}
  })
  return {
    line: paths.map(({line}) => line).join(' '),
    area: paths.map(({area}) => area).join(' '),
  }
}

// In a browser the page still scrolls under a finger that moves up or down.
const sideways = {touchAction: 'pan-y'} as ViewStyle

const styles = StyleSheet.create({chart: {userSelect: 'none', ...sideways}})
