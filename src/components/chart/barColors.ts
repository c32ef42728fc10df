export const STATUS_GOOD_RATIO = 0.92
export const STATUS_BAD_RATIO = 1.15

/** Between two "#rrggbb" colours; `t` from 0 to 1. */
export function mixHexColors(a: string, b: string, t: number): string {
  const share = Math.min(1, Math.max(0, t))
  const channels = [1, 3, 5].map(at => {
    const from = channelAt(a, at)
    return Math.round(from + (channelAt(b, at) - from) * share)
  })
  return `rgb(${channels.join(', ')})`
}

const channelAt = (color: string, at: number): number =>
  Number.parseInt(color.slice(at, at + 2), 16)

/** From good to bad as a value rises above the average. */
export function statusFillForRatio(ratio: number, good: string, bad: string): string {
  if (ratio <= STATUS_GOOD_RATIO) return good
  if (ratio >= STATUS_BAD_RATIO) return bad
  return mixHexColors(
    good,
    bad,
    (ratio - STATUS_GOOD_RATIO) / (STATUS_BAD_RATIO - STATUS_GOOD_RATIO),
  )
}

export type BarColors = {
  color: string
  statusColorByAverage?: boolean
  barColorForValue?(value: number): string
  successHex: string
  errorHex: string
}

export function resolveBarFill(value: number, ratio: number, options: BarColors): string {
  const {color, statusColorByAverage, barColorForValue, successHex, errorHex} = options
  if (barColorForValue) return barColorForValue(value)
  return statusColorByAverage ? statusFillForRatio(ratio, successHex, errorHex) : color
}
