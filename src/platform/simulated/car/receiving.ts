import type {Protocol} from './protocols'
import type {Reply} from './vehicle'

/** Which CAN answers the adapter shows, and how it asks for the rest of a long answer (flow control). */
export type Receiving = {
  /** Null: the protocol's usual filter. */
  filter: number | null
  mask: number | null
  flowControl: boolean
  /** 0: the adapter chooses address and data itself, 1: both are set, 2: only the data is set. */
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

/** The usual filters show answers from 7E8 to 7EF, or all that is sent to the tester's long address. */
const OWN_FILTERS: Partial<Record<Protocol, {filter: number; mask: number}>> = {
  6: {filter: 0x7e8, mask: 0x7f8},
  7: {filter: 0x18daf100, mask: 0x1fffff00},
}

export function shows({filter, mask}: Receiving, protocol: Protocol, from: string): boolean {
  const own = OWN_FILTERS[protocol]
  if (!own) return true
  return ((Number.parseInt(from, 16) ^ (filter ?? own.filter)) & (mask ?? own.mask)) === 0
}

/** The filter for an address in which an X stands for any digit. */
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
  // A long address may begin with its priority, so only the last six digits are compared.
  const arrives = flowControl && to?.slice(-6) === listensTo && order === GO_ON
  return arrives ? blockSize || Number.POSITIVE_INFINITY : 0
}

/** Where the adapter sends flow control by itself: 7E0 for 7E8; in long addresses sender and receiver swap. */
function usualListener(from: string): string {
  if (from.length > 3) return `DA${from.slice(6)}${from.slice(4, 6)}`
  return (Number.parseInt(from, 16) & ~8).toString(16).toUpperCase().padStart(3, '0')
}
