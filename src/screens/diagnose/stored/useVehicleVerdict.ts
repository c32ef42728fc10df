import type {DtcEvent, StoredObdSession} from '@/api/obd'
import {conditionOfRecords, judgeCar} from '@/data/carVerdict'
import {useLiveValues} from '@/services/obd/session/liveValues'
import {evaluateSession} from '@/services/obd/session/record/evaluateSession'
import {useDtcLookup} from '@/services/obd/troubleCodes'
import {
  infoIn,
  useCarNow,
  useLinkedCondition,
  type Verdict,
} from '@/services/obd/troubleCodes/carCondition'
import {useObdSessionStore} from '@/stores/obdSession'

type Records = {
  codes: readonly DtcEvent[]
  /** The newest first. */
  sessions: readonly StoredObdSession[]
}

/** How it stands with a vehicle: as its car says now or, until that has told its codes, as the records say too. */
export function useVehicleVerdict(vehicleId: number, {codes, sessions}: Records): Verdict {
  const lookup = useDtcLookup()
  const now = useLinkedCondition()
  const isOfVehicle = useLiveValues(({codes}) => codes.vehicleId === vehicleId)
  const isLinked = useObdSessionStore(link => link.connected && (link.vehicleId ?? 0) === vehicleId)
  const linked = useCarNow(vehicleId)
  const recorded = useObdSessionStore(state => state.recordedDrives)
  if (linked) return judgeCar(linked)

  const unsent = recorded.filter(drive => drive.vehicle_id === vehicleId && drive.toldAt === null)
  const drives = [...unsent, ...sessions]
  const [last] = drives
  const infoOf = infoIn(lookup)
  const open = codes.filter(({resolved_at}) => !resolved_at)
  const before = conditionOfRecords(
    // The server also knows the make.
    open.map(({code, dtc}) => dtc ?? infoOf(code)),
    drives.map(({summary}) => summary),
    infoOf,
  )
  const found = last?.summary ? evaluateSession(last.summary, last.duration_seconds) : []
  // A drive that has just ended may not be among the records yet.
  const latest = isOfVehicle && now.hasToldCodes ? now : before
  return judgeCar({
    ...latest,
    codes: [...(isOfVehicle ? now.codes : []), ...before.codes],
    hasToldCodes: !isLinked && latest.hasToldCodes,
    findings: isLinked ? now.findings : found,
  })
}
