import {createStore} from 'zustand'
import type {TextKey} from '@/i18n'
import {msSince} from '@/platform/clock'
import type {
  LngLat,
  MapCamera,
  MapCameraEvent,
  MapMove,
  VectorMap,
} from '@/platform/vectorMap/types'
import type {LivePosition} from '@/services/gps/useLiveLocation'
import {clamp} from '../sizes'

type Mode = {key: string; pitch: number; isNorthUp: boolean; labelKey: TextKey}

const LIVE_MAP_MODES = [
  {key: '3d', pitch: 60, isNorthUp: false, labelKey: 'obd.map_mode_3d'},
  {key: '2d', pitch: 0, isNorthUp: false, labelKey: 'obd.map_mode_2d'},
  {key: 'north', pitch: 0, isNorthUp: true, labelKey: 'obd.map_mode_north'},
] as const satisfies Mode[]

type State = {
  isFollowing: boolean
  /** While the camera flies back, the vehicle isn't yet where the arrow stands. */
  isArrowReady: boolean
  /** The controls fade when nobody has touched the map for a while. */
  isAwake: boolean
  mode: (typeof LIVE_MAP_MODES)[number]
  box?: {width: number; height: number}
}

const HANOI: LngLat = [105.8544, 21.0287]

type Ease = NonNullable<Parameters<VectorMap['move']>[1]>

/** Over before the next position comes. */
const FOLLOW: Ease = {ms: 900, easing: 'linear'}
const RESUME: Ease = {ms: 700, easing: 'ease'}
const QUICK: Ease = {ms: 350, easing: 'ease'}
const ZOOM: Ease = {ms: 250, easing: 'ease'}
const RESUME_AFTER_MS = 15_000
const ARROW_AFTER_MS = 850
const FADE_AFTER_MS = 5000

/** Nearer while the vehicle stands, to see more of the road the faster it goes. */
export const baseZoom = (speedKmh: number): number => 17.2 - Math.min(1, speedKmh / 60) * 1.6
/** What the driver's own zooming adds to that, within limits. */
const clampAdj = (offset: number): number => clamp(offset, -5, 4)

/** A tilted map shows more of what lies ahead: the vehicle stands below the middle. */
const paddingOf = ({pitch}: Mode, height: number) => (pitch > 0 ? Math.round(0.16 * height) : 0)

/**
 * Follows the vehicle until a finger moves the map, and again when it was left alone. Outside React: a
 * position moves the camera, and draws nothing anew.
 */
export function createFollowCamera() {
  const state = createStore<State>(() => ({
    isFollowing: true,
    isArrowReady: true,
    isAwake: true,
    mode: LIVE_MAP_MODES[0],
  }))
  let map: VectorMap | null = null
  let position: LivePosition | undefined
  let zoomAdj = 0
  let isPlaced = false
  let touchedAt = 0
  let seen: MapCamera | undefined
  let fading: ReturnType<typeof setTimeout> | undefined
  let returning: ReturnType<typeof setTimeout> | undefined

  function aim(how = FOLLOW) {
    const {isFollowing, mode, box} = state.getState()
    if (!isFollowing || !map || !position || !box?.height) return
    const target: MapMove = {
      center: [position.lng, position.lat],
      zoom: baseZoom(position.speedKmh) + zoomAdj,
      bearing: mode.isNorthUp ? 0 : position.heading,
      pitch: mode.pitch,
      padding: {top: paddingOf(mode, box.height), right: 0, bottom: 0, left: 0},
    }
    map.move(target, isPlaced ? how : undefined)
    isPlaced = true
  }

  function bump() {
    clearTimeout(fading)
    state.setState({isAwake: true})
    fading = setTimeout(() => state.setState({isAwake: false}), FADE_AFTER_MS)
  }

  function touched() {
    touchedAt = Date.now()
    bump()
  }

  function resumeFollow() {
    if (seen && position) zoomAdj = clampAdj(seen.zoom - baseZoom(position.speedKmh))
    clearTimeout(returning)
    returning = setTimeout(() => state.setState({isArrowReady: true}), ARROW_AFTER_MS)
    state.setState({isFollowing: true, isArrowReady: false})
    aim(RESUME)
  }

  return {
    state,
    bump,

    /** Where a map that is drawn now begins. */
    initialView: (): MapMove => ({
      center: position ? [position.lng, position.lat] : HANOI,
      zoom: 16,
      pitch: LIVE_MAP_MODES[0].pitch,
    }),

    /** Follows until the returned function is called. */
    start() {
      bump()
      const checking = setInterval(() => {
        const isLeft = msSince(touchedAt) > RESUME_AFTER_MS
        if (isLeft && !state.getState().isFollowing) resumeFollow()
      }, 1000)
      return () => {
        clearInterval(checking)
        clearTimeout(fading)
        clearTimeout(returning)
      }
    },

    attach(drawn: VectorMap | null) {
      map = drawn
      aim()
    },
    resize(box: {width: number; height: number}) {
      state.setState({box})
      aim()
    },
    follow(latest: LivePosition | undefined) {
      position = latest
      aim()
    },

    onCamera({phase, byUser, ...camera}: MapCameraEvent) {
      if (phase === 'done') seen = camera
      if (!byUser) return
      touchedAt = Date.now()
      const {isFollowing} = state.getState()
      if (isFollowing) state.setState({isFollowing: false})
      if (isFollowing || phase === 'done') bump()
    },

    recentre() {
      touched()
      resumeFollow()
    },

    zoomBy(step: 1 | -1) {
      touched()
      if (state.getState().isFollowing) {
        const before = zoomAdj
        zoomAdj = clampAdj(before + step)
        if (zoomAdj !== before) aim(QUICK)
      } else if (seen) map?.move({zoom: seen.zoom + step}, ZOOM)
    },

    cycleMode() {
      touched()
      const {mode: before, isFollowing} = state.getState()
      const next = (LIVE_MAP_MODES.indexOf(before) + 1) % LIVE_MAP_MODES.length
      const mode = LIVE_MAP_MODES[next] ?? LIVE_MAP_MODES[0]
      state.setState({mode})
      if (isFollowing) aim(QUICK)
      else {
        const bearing = mode.isNorthUp ? 0 : (position?.heading ?? 0)
        map?.move({pitch: mode.pitch, bearing}, QUICK)
      }
    },

    /** What is drawn of those layers in a square around the vehicle, while the map follows it. */
    featuresAround(reach: number, layerIds: string[]) {
      const vehicle = vehiclePoint(state.getState())
      if (!map || !vehicle || !state.getState().isFollowing) return undefined
      const {x, y} = vehicle
      const square = {left: x - reach, top: y - reach, right: x + reach, bottom: y + reach}
      return map.features(square, layerIds)
    },
  }
}

export type FollowCamera = ReturnType<typeof createFollowCamera>

/** Where on the map the followed vehicle stands. */
export function vehiclePoint({box, mode}: State) {
  if (!box?.height) return undefined
  return {x: box.width / 2, y: (box.height + paddingOf(mode, box.height)) / 2}
}
