import type {StoredObdSession} from '@/api/obd'
import {CorrelatedGpsTrips} from './CorrelatedGpsTrips'
import {SessionFindings} from './SessionFindings'
import {SessionVitals} from './SessionVitals'

export type ReportedVehicle = {vehicleId: number; vehicleName: string}

type Props = ReportedVehicle & {session: StoredObdSession}

/** A session with the trips of the same drive: what was wrong with the car, and what was measured. */
export function SessionReport({session, ...vehicle}: Props) {
  const {summary, connected_at, duration_seconds} = session
  return (
    <>
      <CorrelatedGpsTrips
        {...vehicle}
        connectedAt={connected_at}
        durationSeconds={duration_seconds}
      />
      <SessionFindings session={session} />
      {summary && <SessionVitals {...vehicle} summary={summary} />}
    </>
  )
}
