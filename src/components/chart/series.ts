export type ChartPoint = {
  label: string
  value: number
  /** Less than a whole month or the like, which tells no average. */
  isPartial?: boolean
}

/** The projected value of a period that is still running. */
export type ForecastPoint = {index: number; value: number}

type Place = {x: number; y: number}

/** How far the plot reaches past its texts, left and right: the halo of a point at the end needs it. */
export const OVERHANG = 12

export const hasEnoughDataToChart = (points: readonly ChartPoint[]): boolean =>
  points.filter(({value}) => value > 0).length >= 2

/** Said instead of a line, which needs a second point: "January: 390,000đ". */
export function onlyPoint(points: readonly ChartPoint[], format: (value: number) => string) {
  const point = points.find(({value}) => value > 0)
  return point && `${point.label}: ${format(point.value)}`
}

export function averageOf(points: readonly ChartPoint[]): number {
  const whole = points.filter(({isPartial}) => !isPartial)
  const counted = whole.length ? whole : points.filter(({value}) => value > 0)
  return counted.reduce((sum, {value}) => sum + value, 0) / (counted.length || 1)
}

/** The change of the last point against the one before, in percent; null where it would mislead. */
export function trendBadgePctFor(
  points: readonly ChartPoint[],
  forecastPoint?: ForecastPoint,
): number | null {
  const last = points.at(-1)?.value
  const previous = points.at(-2)?.value
  const running = forecastPoint?.index === points.length - 1
  if (last === undefined || previous === undefined || running || previous <= 0) return null
  return ((last - previous) / previous) * 100
}

type Data = {
  points: readonly ChartPoint[]
  forecastPoint?: ForecastPoint
  /** Already known to have one value for each point. */
  comparePoints?: readonly number[]
}

/** How high a value stands in a plot of the given height; y grows downwards. */
export function verticalScale(
  {points, forecastPoint, comparePoints = []}: Data,
  height: number,
  fromZero: boolean,
): (value: number) => number {
  const values = [...points.map(({value}) => value), ...comparePoints]
  const highest = Math.max(...values, forecastPoint?.value ?? Number.NEGATIVE_INFINITY)
  const lowest = Math.min(...values)
  const headroom = Math.max(0.1, 0.15 * (highest - lowest))
  const top = highest + headroom
  const bottom = fromZero ? 0 : Math.max(0, lowest - headroom)
  return value => height - ((value - bottom) / (top - bottom)) * height
}

export type HorizontalScale = {
  xOf(index: number): number
  nearest(x: number): number
  barWidth: number
}

/** Spreads the points from end to end, however few they are. The bars at the ends stay within them. */
export function horizontalScale(count: number, width: number, areBars: boolean): HorizontalScale {
  const usable = Math.max(0, width - 2 * OVERHANG)
  const gaps = count - 1
  const barWidth = Math.min(28, Math.max(4, 0.55 * (usable / gaps)))
  const span = Math.max(0, usable - (areBars ? barWidth : 0))
  const left = (width - span) / 2
  return {
    xOf: index => left + (index / gaps) * span,
    nearest: x => (span > 0 ? Math.round(Math.min(1, Math.max(0, (x - left) / span)) * gaps) : 0),
    barWidth,
  }
}

/** A curve through all places that lies flat at peaks and valleys, so that it never overshoots them. */
export function smoothLinePath(places: readonly Place[]): string {
  const [first] = places
  if (!first) return ''
  const slopes = places.slice(1).map((to, i) => slope(places[i] ?? to, to))
  const tangents = places.map((_, i) => tangent(slopes[i - 1], slopes[i]))
  const segments = places.slice(1).map((to, i) => {
    const from = places[i] ?? to
    const width = to.x - from.x
    const leaving = from.y + ((tangents[i] ?? 0) * width) / 3
    const arriving = to.y - ((tangents[i + 1] ?? 0) * width) / 3
    return ` C${from.x + width / 3},${leaving} ${to.x - width / 3},${arriving} ${to.x},${to.y}`
  })
  return `M${first.x},${first.y}${segments.join('')}`
}

const slope = (from: Place, to: Place): number =>
  to.x === from.x ? 0 : (to.y - from.y) / (to.x - from.x)

function tangent(before: number | undefined, after: number | undefined): number {
  if (before === undefined || after === undefined) return before ?? after ?? 0
  return before * after > 0 ? (before + after) / 2 : 0
}
