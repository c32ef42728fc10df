export const sum = (values: readonly number[]): number =>
  values.reduce((total, value) => total + value, 0)

export function round(value: number, decimals: number): number {
  const factor = 10 ** decimals
  return Math.round(value * factor) / factor
}

export function median(values: readonly number[]): number | null {
  const sorted = [...values].sort((one, other) => one - other)
  const middle = sorted.length >> 1
  const upper = sorted[middle]
  const lower = sorted[sorted.length % 2 ? middle : middle - 1]
  return upper === undefined || lower === undefined ? null : (lower + upper) / 2
}
