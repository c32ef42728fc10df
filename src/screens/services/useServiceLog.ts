import {useMemo} from 'react'
import {type ServiceRecord, servicePage} from '@/api/services'
import {usePages, useSteps} from '@/components/lists/pages'
import {normalizeSearch} from '@/data/search'

export const ALL_TYPES = 'tat_ca'
/** Of several types, as people file it. */
export const CHARGING = 'charging'

export type Filter = {type: string; search: string}

export const isFiltering = ({type, search}: Filter): boolean =>
  type !== ALL_TYPES || !!search.trim()

function matching(services: ServiceRecord[], {type, search}: Filter): ServiceRecord[] {
  const ofType = services.filter(
    ({loai, is_charging}) =>
      type === ALL_TYPES || (type === CHARGING ? is_charging : loai === type),
  )
  const wanted = normalizeSearch(search)
  if (!wanted) return ofType
  return ofType.filter(({hang_muc, hang_muc_label, noi_lam, ghi_chu}) =>
    [hang_muc, hang_muc_label, noi_lam, ghi_chu].some(text =>
      normalizeSearch(text).includes(wanted),
    ),
  )
}

/** So many cards fill any phone's screen. */
const SCREENFUL = 10

/**
 * The services of a vehicle's log that match the filter. A page may hold few of them or none, so further
 * pages are loaded until the screen is full or the log has ended.
 */
export function useServiceLog(vehicleId: number | undefined, {type, search}: Filter) {
  const log = usePages({
    vehicleIds: [vehicleId],
    pageQuery: servicePage,
    family: ['services', vehicleId],
  })
  const {rows, bodies} = log
  const services = useMemo(() => matching(rows, {type, search}), [rows, type, search])
  const pages = useSteps(log, {
    shown: services.length,
    step: SCREENFUL,
    scope: [vehicleId, type, search].join(),
  })
  return {services, pages, totals: bodies[0]?.meta}
}
