import type {Translate} from '@/i18n'
import type {ReadinessStatus} from '@/services/obd/elm327'
import type {SystemHealthEntry} from '@/services/obd/troubleCodes/systemHealth'
import {CODE_GROUPS, hasCodes} from '../cards/codeGroups'
import {stateOfMonitor, testsExhaust} from '../cards/ReadinessCard'
import type {DtcState} from '../cards/useDtcState'
import {formatReading} from './readings'

type Scan = {
  t: Translate
  vehicleName: string
  /** In a word. */
  overall: string
  advice: string
  codes: DtcState
  titleOf(code: string): string | null
  readiness: ReadinessStatus | null
  systems: readonly (SystemHealthEntry & {isWell: boolean})[]
}

/** The scan as plain text, for the garage or a friend who knows about cars. */
export function buildScanReport({t, vehicleName, overall, advice, systems, ...scan}: Scan): string {
  const title = t('obd.dtc_card_title')
  return [
    `Tarquel — ${title}${vehicleName && `: ${vehicleName}`}`,
    new Date().toLocaleString(),
    '',
    `${t('obd.sys_overall')}: ${overall}`,
    advice,
    '',
    title.toUpperCase(),
    ...codeLines(scan, t),
    '',
    t('obd.readiness_title').toUpperCase(),
    ...readinessLines(scan.readiness, t),
    '',
    t('obd.sys_health_title').toUpperCase(),
    ...systems.map(({key, status, isWell, readings}) => {
      const values = readings.map(formatReading).join(', ')
      const system = `- ${t(`obd.sys_${key}`)}`
      if (status === 'ok' && !isWell) return `${system}: ${values}`
      const told = `${system}: ${t(`obd.sys_status_${status}`)}`
      return values ? `${told} (${values})` : told
    }),
    '',
    t('obd.share_footer'),
  ].join('\n')
}

function codeLines({codes, titleOf}: Pick<Scan, 'codes' | 'titleOf'>, t: Translate): string[] {
  const lines = CODE_GROUPS.filter(({kind}) => codes[kind].length > 0).flatMap(
    ({kind, label, isNamed}) => [
      `${t(label)}:`,
      ...codes[kind].map(({code}) => {
        const title = isNamed && titleOf(code)
        return title ? `- ${code} — ${title}` : `- ${code}`
      }),
    ],
  )
  if (codes.isUnread) return [...lines, t('obd.dtc_unread')]
  return hasCodes(codes) ? lines : [t('obd.dtc_none')]
}

function readinessLines(status: ReadinessStatus | null, t: Translate): string[] {
  if (!status) return [t('obd.readiness_not_available')]
  return [
    t(status.milOn ? 'obd.readiness_mil_on' : 'obd.readiness_mil_off'),
    ...(testsExhaust(status) ? status.monitors : []).map(monitor => {
      const state = t(`obd.readiness_status_${stateOfMonitor(monitor)}`)
      return `- ${t(`obd.readiness_monitor_${monitor.key}`)}: ${state}`
    }),
  ]
}
