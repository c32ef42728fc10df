import {type DtcEntry, groupOf} from './records'

export type Title = readonly [en: string, vi: string]

/** What can be wrong with a part. Its name in Vietnamese begins with a small letter. */
const FAULTS = {
  circuit: (en, vi) => [`${en} circuit`, `Lỗi mạch ${vi}`],
  open: (en, vi) => [`${en} circuit/open`, `Hở mạch ${vi}`],
  range: (en, vi) => [`${en} circuit range/performance`, capital(`${vi} báo giá trị vô lý`)],
  low: (en, vi) => [`${en} circuit low`, `Mạch ${vi}: tín hiệu quá thấp`],
  high: (en, vi) => [`${en} circuit high`, `Mạch ${vi}: tín hiệu quá cao`],
  intermittent: (en, vi) => [`${en} circuit intermittent`, `Mạch ${vi} chập chờn`],
  performance: (en, vi) => [`${en} performance`, capital(`${vi} làm việc không đúng`)],
  stuckOff: (en, vi) => [`${en} stuck off`, capital(`${vi} kẹt ở vị trí tắt`)],
  stuckOn: (en, vi) => [`${en} stuck on`, capital(`${vi} kẹt ở vị trí bật`)],
  electrical: (en, vi) => [`${en} electrical`, `Lỗi điện ở ${vi}`],
} satisfies Record<string, (en: string, vi: string) => Title>

export type Fault = keyof typeof FAULTS

/** The order in which the standard numbers the faults of most sensors. */
export const SENSOR = ['circuit', 'range', 'low', 'high', 'intermittent'] as const
/** And of most valves and motors that the control unit drives. */
export const OUTPUT = ['open', 'range', 'low', 'high'] as const
export const SOLENOID = ['circuit', 'performance', 'stuckOn', 'electrical', 'intermittent'] as const

/** Codes that follow one another, from the first: one for each fault of a part. */
type Part = readonly [first: string, faults: readonly Fault[], en: string, vi: string]

/** Codes that follow one another, or `step` apart: one for each cylinder. `#` is its number. */
type Cylinders = readonly [first: string, count: number, en: string, vi: string, step?: number]

/** One trouble that a car can have, told once for all codes that mean it. */
export type Story = {
  severity: DtcEntry['severity']
  can_drive: DtcEntry['can_drive']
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

/** The standard counts in tens here, although a code may hold A to F. */
const later = (code: string, by: number): string =>
  code.charAt(0) + String(Number(code.slice(1)) + by).padStart(4, '0')

export const codesOfParts = (parts: readonly Part[] = []): [string, Title][] =>
  parts.flatMap(([first, faults, en, vi]) =>
    faults.map((fault, place): [string, Title] => [later(first, place), FAULTS[fault](en, vi)]),
  )

const codesOfCylinders = (cylinders: readonly Cylinders[] = []): [string, Title][] =>
  cylinders.flatMap(([first, count, en, vi, step = 1]) =>
    Array.from({length: count}, (_, place): [string, Title] => {
      const number = String(place + 1)
      return [later(first, place * step), [en.replace('#', number), vi.replace('#', number)]]
    }),
  )

const THOUSAND = 1000

function entriesOf({severity, can_drive, advice, cost, steps, ...story}: Story): DtcEntry[] {
  const told = {
    ...(advice && {action_vi: advice}),
    ...(cost && {cost_min: cost[0] * THOUSAND, cost_max: cost[1] * THOUSAND}),
    ...(steps && {self_fix_steps: steps}),
  }
  return [
    ...Object.entries(story.codes ?? {}),
    ...codesOfParts(story.parts),
    ...codesOfCylinders(story.cylinders),
  ].map(([code, [en, vi]]) => ({
    code,
    group: groupOf(code) ?? 'powertrain',
    severity,
    can_drive,
    en,
    vi,
    ...told,
  }))
}

export const entriesOfStories = (stories: readonly Story[]): DtcEntry[] =>
  stories.flatMap(entriesOf).sort((one, other) => (one.code < other.code ? -1 : 1))
