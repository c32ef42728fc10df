import {Spinner} from '@/components/states/Spinner'
import {Text} from '@/components/Text'
import {useLang, useT} from '@/i18n'
import {getDtcDisplayTitle, useDtcLookup} from '@/services/obd/troubleCodes'
import {forbiddingIn, useLinkedCondition} from '@/services/obd/troubleCodes/carCondition'
import {useFaults} from '@/services/obd/troubleCodes/faults'
import {CodeLine} from '../cards/CodeLine'
import {LogRepair} from '../cards/LogRepair'
import type {DtcState} from '../cards/useDtcState'
import {useScanVerdict} from './useScanVerdict'
import {VerdictBox} from './VerdictBox'

/** The whole scan in a word, what to do about it, and how much the car complains of now. */
export function Summary({vehicleId, codes}: {vehicleId: number; codes: DtcState}) {
  const t = useT()
  const car = useLinkedCondition()
  const told = useScanVerdict(vehicleId)
  if (!told) return <Spinner />
  return (
    <VerdictBox {...told}>
      {told.verdict.by === 'cleared' && <ClearedCodes vehicleId={vehicleId} />}
      {(!codes.isUnread || car.codes.length > 0) && (
        <Text kind="small" tone="quiet">
          {t('obd.summary_counts', {dtc: car.codes.length, warn: car.findings.length})}
        </Text>
      )}
    </VerdictBox>
  )
}

/** What those mean that still forbid driving on, and the way to say that they were repaired. */
function ClearedCodes({vehicleId}: {vehicleId: number}) {
  const lang = useLang()
  const {car, organs} = useFaults(vehicleId)
  const lookup = useDtcLookup()
  const cleared = car?.cleared?.length ? car.cleared : forbiddingIn(organs, lookup)
  return (
    <>
      {cleared.map(info => (
        <CodeLine
          key={info.code}
          code={info.code}
          title={getDtcDisplayTitle(info, lang, '')}
          isConfirmed={false}
        />
      ))}
      {vehicleId > 0 && <LogRepair vehicleId={vehicleId} />}
    </>
  )
}
