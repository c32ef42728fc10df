import type {DtcEvent, StoredObdSession} from '@/api/obd'
import {asRepaired, conditionOfRecords, judgeCar} from '@/data/carVerdict'
import {useLang, useT} from '@/i18n'
import {useLiveValues} from '@/services/obd/session/liveValues'
import {type DtcInfo, type DtcLookup, useDtcLookup} from '@/services/obd/troubleCodes'
import {
  type Condition,
  forbiddingIn,
  infoIn,
  useLinkedCondition,
} from '@/services/obd/troubleCodes/carCondition'
import {faultsOf, type Told, tellCar, useFaults} from '@/services/obd/troubleCodes/faults'
import {useObdSessionStore} from '@/stores/obdSession'

type Records = {
  codes: readonly DtcEvent[]
  /** The newest first. */
  sessions: readonly StoredObdSession[]
}

export type CountingCode = {
  info: DtcInfo
  /** It outlasts a clear, or the car no longer has it. */
  state?: 'permanent' | 'gone'
}

type ToldOfCodes = Told & {
  /** Each code that counts, whether the server lists it or not. */
  counting: readonly CountingCode[]
  /** The car has told all its codes. */
  hasToldCodes: boolean
}

/** How it stands with a vehicle by its codes, and by every fault that Health and Home tell of. */
export function useVehicleVerdict(vehicleId: number, records: Records): ToldOfCodes {
  const words = {lang: useLang(), t: useT()}
  const {organs, car} = useFaults(vehicleId)
  const lookup = useDtcLookup()
  const recorded = useRecorded(vehicleId, records, lookup)
  // What the server hasn't heard of counts before what it has recorded.
  const repaired = organs?.flatMap(organ => organ.repaired ?? []) ?? []
  const isWell = organs?.some(({key, status}) => key === 'engine' && status === 'ok')
  const codes = car?.hasToldCodes
    ? car
    : {
        ...recorded,
        codes: [
          ...(car?.codes ?? []),
          ...recorded.codes.map(info => (repaired.includes(info.code) ? asRepaired(info) : info)),
        ],
        // The health check also knows of repairs.
        tests: isWell ? null : recorded.tests,
        cleared: [
          ...(car?.cleared ?? []),
          ...((organs ? forbiddingIn(organs, lookup) : recorded.cleared) ?? []),
        ],
        findings: car?.findings ?? [],
        hasCharged: car?.hasCharged,
      }
  const faults = faultsOf(organs ?? [], codes, words)
  const {hasToldCodes} = codes
  return {...tellCar(faults, judgeCar(codes)), counting: countingIn(codes), hasToldCodes}
}

function countingIn({cleared = [], codes, permanent}: Condition): CountingCode[] {
  const counting: CountingCode[] = [
    ...codes.map(info => ({info})),
    ...permanent.map(info => ({info, state: 'permanent' as const})),
    ...cleared.map(info => ({info, state: 'gone' as const})),
  ]
  const names = counting.map(({info}) => info.code)
  // Old drives have kept only the number of their codes.
  return counting.filter(({info}, place) => info.code && names.indexOf(info.code) === place)
}

function useRecorded(
  vehicleId: number,
  {codes, sessions}: Records,
  lookup: DtcLookup | null,
): Omit<Condition, 'findings'> {
  const infoOf = infoIn(lookup)
  const now = useLinkedCondition()
  const isOfVehicle = useLiveValues(({codes}) => codes.vehicleId === vehicleId)
  const isLinked = useObdSessionStore(link => link.connected && (link.vehicleId ?? 0) === vehicleId)
  const open = codes.filter(({resolved_at}) => !resolved_at)
  const before = conditionOfRecords(
    // The server also knows the make.
    open.map(({code, dtc}) => dtc ?? infoOf(code)),
    sessions.map(({summary}) => summary),
    infoOf,
  )
  // A drive that has just ended may not be among the records yet.
  const latest = isOfVehicle && now.hasToldCodes ? now : before
  return {
    ...latest,
    codes: [...(isOfVehicle ? now.codes : []), ...before.codes],
    hasToldCodes: !isLinked && latest.hasToldCodes,
  }
}
