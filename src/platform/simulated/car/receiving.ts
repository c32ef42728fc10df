import type {Protocol} from './protocols'
import type {Reply} from './vehicle'

/** Which CAN answers the adapter shows, and how it asks a control unit to go on. */
export type Receiving = {
  /** Null is the protocol's own. */
  filter: number | null
  mask: number | null
  flowControl: boolean
  /** 0 does everything itself, 1 takes address and data as given, 2 only the data. */
  flowMode: string
  flowHeader: string | null
  flowData: number[] | null
}

export const receivingDefaults = (): Receiving => ({
  filter: null,
  mask: null,
  flowControl: true,
  flowMode: '0',
  flowHeader: null,
  flowData: null,
})

/** Only what the law asks of a car: 7E8 to 7EF, or whatever is sent to the tester's long address. */
const OWN_FILTERS: Partial<Record<Protocol, {filter: number; mask: number}>> = {
  6: {filter: 0x7e8, mask: 0x7f8},
  7: {filter: 0x18daf100, mask: 0x1fffff00},
}

export function shows({filter, mask}: Receiving, protocol: Protocol, from: string): boolean {
  const own = OWN_FILTERS[protocol]
  if (!own) return true
  return ((Number.parseInt(from, 16) ^ (filter ?? own.filter)) & (mask ?? own.mask)) === 0
}

/** An X stands for any digit. */
export const addressFilter = (pattern: string): Pick<Receiving, 'filter' | 'mask'> => ({
  filter: Number.parseInt(pattern.replaceAll('X', '0'), 16),
  mask: Number.parseInt(pattern.replace(/[^X]/g, 'F').replaceAll('X', '0'), 16) & 0x1fffffff,
})

const GO_ON = 0x30

/** How many frames a control unit sends after the first one of a long answer. */
export function framesAllowed(receiving: Receiving, {from, listensTo}: Reply): number {
  const {flowControl, flowMode, flowHeader, flowData} = receiving
  const to = flowMode === '1' ? flowHeader : usualListener(from)
  const [order, blockSize] = flowMode === '0' ? [GO_ON, 0] : (flowData ?? [])
  // Long addresses may be given with their priority or without.
  const arrives = flowControl && to?.slice(-6) === listensTo && order === GO_ON
  return arrives ? blockSize || Number.POSITIVE_INFINITY : 0
}

/** The adapter knows only the law's pairs: 7E8 listens to 7E0, and long addresses change places. */
function usualListener(from: string): string {
  if (from.length > 3) return `DA${from.slice(6)}${from.slice(4, 6)}`
  return (Number.parseInt(from, 16) & ~8).toString(16).toUpperCase().padStart(3, '0')
}
