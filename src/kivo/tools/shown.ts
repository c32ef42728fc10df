import {
  cToTemp,
  DEFAULT_REGION,
  DISTANCE_LABEL,
  type Figure,
  formatCostPerDistance,
  formatEconomy,
  formatKm,
  formatLiters,
  formatPricePerLiter,
  formatShort,
  formatVND,
  kmToDistance,
  type RegionProfile,
  SPEED_LABEL,
  TEMP_LABEL,
  VOLUME_LABEL,
} from '@/region'
import type {AgentTool, ToolOutcome} from './types'

type Write = (figure: Figure, region: RegionProfile) => string

const speed: Write = (kmh, {distance}) =>
  `${Math.round(kmToDistance(Number(kmh), distance))} ${SPEED_LABEL[distance]}`
const temperature: Write = (celsius, {temp}) =>
  `${Math.round(cToTemp(Number(celsius), temp))}${TEMP_LABEL[temp]}`

type Figures = Readonly<Record<string, Write>>

const reading =
  (decimals: number): Write =>
  (value, region) =>
    formatShort(Number(value), decimals, region)

const costPerDistance: Write = (cost, region) =>
  `${formatCostPerDistance(cost, region)}/${DISTANCE_LABEL[region.distance]}`

/** More exact than anybody says them: a cost per km, so that it can become one per mile. */
const EXACT: Figures = {
  rpm: reading(0),
  battery_voltage: reading(1),
  // The fields' names are those of records: the text says when it is the cost of a mile.
  per_km: costPerDistance,
  fuel_per_km: costPerDistance,
  l100: formatEconomy,
}

/** How the fields of outcomes that are money or have a unit are written. */
const FIGURES: Figures = {
  speed_kmh: speed,
  coolant_temp_c: temperature,
  temp: temperature,
  odometer: formatKm,
  odo_current: formatKm,
  next_odo: formatKm,
  km: formatKm,
  total_km: formatKm,
  remaining_km: formatKm,
  tong_lit: formatLiters,
  tank_l: formatLiters,
  so_lit: formatLiters,
  gia_lit: (price, region) => formatPricePerLiter(Number(price), region),
  tong_tien: formatVND,
  total: formatVND,
  fuel: formatVND,
  service: formatVND,
  cost: formatVND,
  // Already the price of one litre or gallon.
  gia_hien_tai: (price, region) => `${formatVND(price, region)}/${VOLUME_LABEL[region.volume]}`,
  ...EXACT,
}

/** A copy of a record with its figures only, written as the driver reads them; undefined without any. */
function written(value: unknown, region: RegionProfile, figures: Figures): unknown {
  if (Array.isArray(value)) {
    const rows = value.map(one => written(one, region, figures) ?? null)
    return rows.some(Boolean) ? rows : undefined
  }
  if (typeof value !== 'object' || value === null) return undefined
  const members = Object.entries(value).flatMap(([name, member]) => {
    // A score has a `total` too, which is no money.
    if (name === 'score') return []
    const write = Object.hasOwn(figures, name) ? figures[name] : undefined
    const isFigure = write && member !== null && typeof member !== 'object'
    const text = isFigure ? write(member as Figure, region) : written(member, region, figures)
    return text === undefined ? [] : [[name, text]]
  })
  return members.length ? Object.fromEntries(members) : undefined
}

/** Whether the region reads figures as records hold them: in km, litres and đồng. */
const readsRecords = (region: RegionProfile): boolean =>
  (['country', 'distance', 'volume', 'temp'] as const).every(
    name => region[name] === DEFAULT_REGION[name],
  )

/** The figures of an outcome as the driver of that vehicle reads them; undefined where records hold them so. */
export const shownIn = (outcome: object, region: RegionProfile): unknown =>
  written(outcome, region, readsRecords(region) ? EXACT : FIGURES)

/** Adds the figures as they are to be said, where records hold them differently: the model converts nothing. */
export const withShownFigures = (tool: AgentTool): AgentTool => ({
  ...tool,
  async execute(input, context): Promise<ToolOutcome> {
    const outcome = await tool.execute(input, context)
    const shown = shownIn(outcome, context.region)
    return shown ? {...outcome, shown} : outcome
  },
})
