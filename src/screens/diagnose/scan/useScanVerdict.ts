import {judgeCar} from '@/data/carVerdict'
import {dedupeFindings} from '@/data/findings'
import {useLiveValues} from '@/services/obd/session/liveValues'
import {useLinkedCondition, withEarlierCodes} from '@/services/obd/troubleCodes/carCondition'
import {type Told, useStandingFaults, withStanding} from '@/services/obd/troubleCodes/healthNow'

/** The whole scan, also by faults found before that still stand. */
export function useScanVerdict(vehicleId: number): Told {
  const car = useLinkedCondition()
  const isDoubtful = useLiveValues(({lasting}) => lasting.length > 0)
  const {car: told, worst} = useStandingFaults(vehicleId)
  const findings = dedupeFindings(car.findings, told.findings)
  const known = withEarlierCodes(car, told.codes)
  return withStanding(judgeCar({...known, findings, isDoubtful}), worst)
}
