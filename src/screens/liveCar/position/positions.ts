import type {StoreApi} from 'zustand'
import type {LivePosition} from '@/services/gps/useLiveLocation'

export type Whereabouts = {
  position: LivePosition | null
  /** As in a tunnel: the vehicle may be faster or slower by now. */
  isOld?: boolean
}

/** Where the vehicle is, anew each second: select from it. */
export type Positions = Pick<StoreApi<Whereabouts>, 'getState' | 'getInitialState' | 'subscribe'>
