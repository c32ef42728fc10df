import {judgeCar} from '@/data/carVerdict'
import {dedupeFindings} from '@/data/findings'
import {useT} from '@/i18n'
import {useLiveValues} from '@/services/obd/session/liveValues'
import {useLinkedCondition} from '@/services/obd/troubleCodes/carCondition'
import {type Told, useStandingFaults, withStanding} from '@/services/obd/troubleCodes/healthNow'

/**
 * The whole scan. Nothing may say that all is well beside a reading that isn't, or a fault of an earlier drive that still
 * stands.
 */
export function useScanVerdict(vehicleId: number): Told {
  const t = useT()
  const car = useLinkedCondition()
  const hasDoubts = useLiveValues(({lasting}) => lasting.length > 0)
  const {findings, worst} = useStandingFaults(vehicleId)
  const verdict = judgeCar({...car, findings: dedupeFindings(car.findings, findings)})
  const told = withStanding(verdict, worst)
  if (told.verdict.status !== 'ok' || !hasDoubts) return told
  return {
    verdict: {status: 'na', by: 'health'},
    title: t('obd.summary_no_warnings'),
    advice: t('obd.summary_advice_reading'),
  }
}
