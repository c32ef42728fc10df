export {median, sum} from '@/data/figures'

/** Figures leave the server rounded, since some screens print them as they are. */
export const round = (value: number, decimals = 0) => {
  const factor = 10 ** decimals
  return Math.round((value + Number.EPSILON) * factor) / factor
}
export const roundOrNull = (value: number | null, decimals = 0) =>
  value === null ? null : round(value, decimals)

/** The app shows one decimal, of L/100 km or of miles a gallon. Rounded to two before, 6.345 would become 6.4. */
export const CONSUMPTION_DECIMALS = 6

/** Null where there is nothing to divide by, such as a cost per km without a drive. */
export const ratio = (value: number, by: number | null) => (by && by > 0 ? value / by : null)

/** Lowest, highest and average, rounded; rounding never puts the average outside. */
export function spread(values: number[], average: number | null, decimals: number) {
  if (!values.length || average === null) return {min: null, average: null, max: null}
  const min = Math.min(...values)
  const max = Math.max(...values)
  return {
    min: round(min, decimals),
    average: round(Math.min(max, Math.max(min, average)), decimals),
    max: round(max, decimals),
  }
}
