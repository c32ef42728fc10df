export const sum = (values: readonly number[]): number =>
  values.reduce((total, value) => total + value, 0)

export function round(value: number, decimals: number): number {
  const factor = 10 ** decimals
  return Math.round(value * factor) / factor
}
