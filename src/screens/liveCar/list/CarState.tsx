import {useStore} from 'zustand'
import {judgeCar} from '@/data/carVerdict'
import {sentences} from '@/data/sentences'
import {useLang, useT} from '@/i18n'
import {useLiveValues} from '@/services/obd/session/liveValues'
import {
  adviceOf,
  SOUND,
  useLinkedCondition,
  withEarlierCodes,
} from '@/services/obd/troubleCodes/carCondition'
import {type Told, useStandingFaults, withStanding} from '@/services/obd/troubleCodes/healthNow'
import {STATUS_LOOKS} from '../../diagnose/scan/looks'
import {AlertBanner, BANNER_COLORS} from '../alerts/AlertBanner'
import type {LiveCar} from '../car/liveCar'

type Props = {
  vehicleId: number
  car: LiveCar
  /** Only a critical state, or only another. */
  critical?: boolean
}

/** How it stands with the car; `Findings` tells what was found besides. */
export function CarState({vehicleId, car, critical}: Props) {
  const {values, isConnected, warning} = car
  const t = useT()
  const lang = useLang()
  const linked = useLinkedCondition()
  const hasReading = useStore(values, ({smoothed}) => smoothed !== null)
  const hasFindings = useStore(values, ({findings}) => !!findings?.length)
  const hasDoubts = useLiveValues(({lasting}) => lasting.length > 0)
  const {codes, findings, worst} = useStandingFaults(vehicleId)
  // The demo's car has no codes to tell.
  const isDemo = values !== useLiveValues
  const before = findings.filter(({isPast}) => isPast)
  const {verdict, advice = verdict.finding && adviceOf(verdict, lang, t)}: Told = isDemo
    ? {verdict: judgeCar(SOUND)}
    : withStanding(judgeCar({...withEarlierCodes(linked, codes), findings: before}), worst)
  const {status, code} = verdict
  if (!isConnected || warning || !hasReading || status === 'na') return null
  if (critical !== undefined && critical !== (status === 'critical')) return null
  const look = {icon: STATUS_LOOKS[status].icon, color: BANNER_COLORS[status]}
  if (status === 'ok')
    return (
      !hasFindings &&
      (isDemo || !hasDoubts) && <AlertBanner {...look} text={t('obd.live_all_good')} />
    )
  if (advice) {
    const isGoodNow = !hasFindings && !hasDoubts && linked.hasToldCodes && !linked.codes.length
    return (
      <AlertBanner
        {...look}
        text={sentences(isGoodNow ? t('obd.live_good_now') : undefined, advice)}
      />
    )
  }
  // What was found may be worse than the codes: then the word isn't theirs to give.
  const word = !hasFindings && t(`obd.sys_status_${status}`)
  const title = [code?.code, word].filter(Boolean).join(' · ')
  return <AlertBanner {...look} title={title} text={adviceOf(verdict, lang, t)} />
}
