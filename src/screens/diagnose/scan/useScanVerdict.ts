import {judgeCar} from '@/data/carVerdict'
import {dedupeFindings} from '@/data/findings'
import {useLiveValues} from '@/services/obd/session/liveValues'
import {useLinkedCondition, withEarlierCodes} from '@/services/obd/troubleCodes/carCondition'
import {type Told, useStandingFaults, withStanding} from '@/services/obd/troubleCodes/healthNow'

/** The whole scan, also by faults found before that still stand. */
export function useScanVerdict(vehicleId: number): Told {
  const car = useLinkedCondition()
  const isDoubtful = useLiveValues(({lasting}) => lasting.length > 0)
  const {codes, findings, worst} = useStandingFaults(vehicleId)
  const found = dedupeFindings(car.findings, findings)
  const known = withEarlierCodes(car, codes)
  return withStanding(judgeCar({...known, findings: found, isDoubtful}), worst)
}
