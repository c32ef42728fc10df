import type {SessionCodes} from '@/services/obd/session/liveValues'

/** In the order in which they are shown. A pending code may still pass by itself, and gets no name. */
export const CODE_GROUPS = [
  {kind: 'confirmed', label: 'obd.dtc_confirmed', isNamed: true},
  {kind: 'pending', label: 'obd.dtc_pending', isNamed: false},
  {kind: 'permanent', label: 'obd.dtc_permanent', isNamed: true},
] as const

export const hasCodes = (codes: SessionCodes): boolean =>
  CODE_GROUPS.some(({kind}) => codes[kind].length > 0)
