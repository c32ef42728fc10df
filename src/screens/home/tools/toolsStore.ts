import {create} from 'zustand'
import {json} from '@/platform/stores/shapes'
import {stored} from '@/platform/stores/stored'
import type {RegionProfile} from '@/region'
import {useRegion} from '@/stores/region'
import {ALL_HOME_TOOLS, type HomeTool, isHomeToolAvailable, toolNamed} from './tools'

/** Home never shows fewer, as far as the market has them. */
export const HOME_TOOLS_MIN_VISIBLE = 4

const DEFAULT_ORDER = ALL_HOME_TOOLS.map(({key}) => key)

type Preferences = {
  /** Every tool, also what the market doesn't offer. */
  order: readonly string[]
  hidden: readonly string[]
}

type HomeTools = Preferences & {
  loadSaved(): Promise<void>
  /** False when too few would be left to hide this one. */
  toggleHidden(key: string): boolean
  moveUp(key: string): void
  moveDown(key: string): void
  reset(): void
}

const saved = stored(
  'home_tools_prefs_v1',
  json<Partial<Preferences>>(
    ({order = [], hidden = []}) => Array.isArray(order) && Array.isArray(hidden),
  ),
)

const isKnown = (key: string) => !!toolNamed(key)

/** Tools that were added since come last. */
const reconcileOrder = (keys: readonly string[]): string[] => [
  ...new Set([...keys.filter(isKnown), ...DEFAULT_ORDER]),
]

/** The tools that a market offers, in the user's order, hidden ones too. */
export const offeredTools = (order: readonly string[], region?: RegionProfile): HomeTool[] =>
  order.flatMap(key => {
    const tool = toolNamed(key)
    return tool && isHomeToolAvailable(tool, region) ? [tool] : []
  })

/** Which tools the user wants on Home, and in which order. */
export const useHomeToolsStore = create<HomeTools>((set, get) => {
  function change(preference: Partial<Preferences>): void {
    set(preference)
    const {order, hidden} = get()
    saved.set({order, hidden}).catch(() => {})
  }

  /** Moves a tool past the next one that the market offers: past any other, nothing would seem to happen. */
  function move(key: string, step: 1 | -1): void {
    const {order} = get()
    const offered = offeredTools(order).map(tool => tool.key)
    const next = offered[offered.indexOf(key) + step]
    if (!offered.includes(key) || !next) return
    const others = order.filter(one => one !== key)
    others.splice(order.indexOf(next), 0, key)
    change({order: others})
  }

  return {
    order: DEFAULT_ORDER,
    hidden: [],

    async loadSaved() {
      const preferences = await saved.getOr(null)
      if (!preferences) return
      const {order = [], hidden = []} = preferences
      set({order: reconcileOrder(order), hidden: hidden.filter(isKnown)})
    },

    toggleHidden(key) {
      const {order, hidden} = get()
      if (hidden.includes(key)) {
        change({hidden: hidden.filter(one => one !== key)})
        return true
      }
      const visible = offeredTools(order).filter(tool => !hidden.includes(tool.key))
      if (visible.length <= HOME_TOOLS_MIN_VISIBLE) return false
      change({hidden: [...hidden, key]})
      return true
    },

    moveUp: key => move(key, -1),
    moveDown: key => move(key, 1),

    reset() {
      set({order: DEFAULT_ORDER, hidden: []})
      saved.remove().catch(() => {})
    },
  }
})

/** What Home shows. */
export function useVisibleHomeTools(): HomeTool[] {
  const {order, hidden} = useHomeToolsStore()
  return offeredTools(order, useRegion()).filter(({key}) => !hidden.includes(key))
}
