import {type DtcEntry, groupOf} from './records'

type Title = readonly [en: string, vi: string]

/** What can be wrong with a part: how the standard words it, and how a mechanic does. */
const FAULTS = {
  circuit: ['circuit', part => `lỗi mạch ${part}`],
  open: ['circuit/open', part => `hở mạch ${part}`],
  range: ['circuit range/performance', part => `${part} báo sai`],
  /** `range` for valves and motors, which report nothing but may not obey. */
  disobeys: ['circuit range/performance', part => `${part} làm việc không đúng`],
  low: ['circuit low', part => `mạch ${part}: tín hiệu quá thấp`],
  high: ['circuit high', part => `mạch ${part}: tín hiệu quá cao`],
  intermittent: ['circuit intermittent', part => `mạch ${part} chập chờn`],
  performance: ['performance', part => `${part} làm việc không đúng`],
  stuckOff: ['performance/stuck off', part => `${part} kẹt ở vị trí tắt`],
  stuckOn: ['stuck on', part => `${part} kẹt ở vị trí bật`],
  electrical: ['electrical', part => `lỗi điện ở ${part}`],
} as const satisfies Record<string, readonly [en: string, vi: (part: string) => string]>

type Fault = keyof typeof FAULTS

/** The order in which the standard numbers the faults of most sensors. */
export const SENSOR = ['circuit', 'range', 'low', 'high', 'intermittent'] as const
/** And of most valves and motors that a control unit drives. */
export const OUTPUT = ['open', 'disobeys', 'low', 'high'] as const
export const SOLENOID = ['circuit', 'stuckOff', 'stuckOn', 'electrical', 'intermittent'] as const

/** Codes that follow one another, from the first: one for each fault of a part. */
type Part = readonly [first: string, faults: readonly Fault[], en: string, vi: string]

/** Codes that follow one another, or `step` apart: one for each cylinder, whose number is `#`. */
type Cylinders = readonly [first: string, count: number, en: string, vi: string, step?: number]

/** One trouble that a car can have, told once for all codes that mean it. */
export type Story = Pick<DtcEntry, 'system' | 'severity' | 'can_drive' | 'warning'> & {
  advice?: string
  /** From and to, in thousands of đồng. */
  cost?: readonly [number, number]
  /** What an owner can look at without tools. */
  steps?: readonly string[]
  codes?: Readonly<Record<string, Title>>
  parts?: readonly Part[]
  cylinders?: readonly Cylinders[]
}

const capital = (text: string) => text.charAt(0).toUpperCase() + text.slice(1)

/** Counts on in decimal, as the standard does except among its newest codes. */
const later = (code: string, by: number): string =>
  code.charAt(0) + String(Number(code.slice(1)) + by).padStart(4, '0')

const codesOfPart = ([first, faults, en, vi]: Part): [string, Title][] =>
  faults.map((fault, place) => {
    const [ending, told] = FAULTS[fault]
    return [later(first, place), [`${en} ${ending}`, capital(told(vi))]]
  })

const codesOfCylinders = ([first, count, en, vi, step = 1]: Cylinders): [string, Title][] =>
  Array.from({length: count}, (_, place) => {
    const number = String(place + 1)
    return [later(first, place * step), [en.replace('#', number), vi.replace('#', number)]]
  })

const THOUSAND = 1000

function entriesOf({advice, cost, steps, codes, parts, cylinders, ...judged}: Story): DtcEntry[] {
  const told = {
    ...(advice && {action_vi: advice}),
    ...(cost && {cost_min: cost[0] * THOUSAND, cost_max: cost[1] * THOUSAND}),
    ...(steps && {self_fix_steps: steps}),
  }
  return [
    ...Object.entries(codes ?? {}),
    ...(parts ?? []).flatMap(codesOfPart),
    ...(cylinders ?? []).flatMap(codesOfCylinders),
  ].map(([code, [en, vi]]) => ({
    code,
    group: groupOf(code) ?? 'powertrain',
    en,
    vi,
    ...judged,
    ...told,
  }))
}

export const entriesOfStories = (stories: readonly Story[]): DtcEntry[] =>
  stories.flatMap(entriesOf).sort((one, other) => (one.code < other.code ? -1 : 1))
