import {createStore} from 'zustand/vanilla'
import type {Fix, Location} from '../location/types'
import type {SimulatedApp} from './app'
import type {Drive} from './drive'
import type {Operations} from './operations'
import type {SimulatedPermissions} from './permissions'
import type {System} from './system'

type Reception = 'good' | 'poor' | 'none'

type Settings = {
  /** A fixed place of the phone, perhaps with a speed in m/s. Null: it is in the simulated car. */
  place: {latitude: number; longitude: number; speed?: number} | null
  reception: Reception
  servicesOn: boolean
}

type Parts = {
  operations: Operations
  system: System
  app: SimulatedApp
  permissions: SimulatedPermissions
  drive: Drive
}

const METRES_OFF = {good: 5, poor: 120}
/** An approximate position is the middle of a square of so many degrees. */
const SQUARE = 0.02
const APPROXIMATE_METRES = 2000

export function createLocation({operations, system, app, permissions, drive}: Parts) {
  const settings = createStore<Settings>(() => ({
    place: null,
    reception: 'good',
    servicesOn: true,
  }))
  let last: Fix | null = null

  function measure(agoMs = 0): Fix | null {
    const {place, reception, servicesOn} = settings.getState()
    if (!servicesOn || reception === 'none') return null
    const {latitude, longitude, speedKmh, headingDeg} = drive.state(agoMs / 1000)
    const accuracy = METRES_OFF[reception]
    const coords = place
      ? {speed: 0, ...place, heading: null, accuracy}
      : {latitude, longitude, speed: speedKmh / 3.6, heading: headingDeg, accuracy}
    last = {
      timestamp: Date.now() - agoMs,
      coords: permissions.isApproximate() ? blurred(coords) : coords,
    }
    return last
  }

  function assertAllowed(): void {
    if (!permissions.isGranted('location')) throw new Error('The app may not use the location')
    if (!settings.getState().servicesOn) throw new Error('Location is switched off')
  }

  return {
    current: () =>
      operations.run('location.current', [], async () => {
        assertAllowed()
        // Without reception it never answers, as on a phone.
        return measure() ?? new Promise<never>(() => {})
      }),
    lastKnown: maxAgeMs =>
      operations.run('location.lastKnown', [maxAgeMs], async () => {
        assertAllowed()
        return last && Date.now() - last.timestamp <= maxAgeMs ? last : null
      }),
    watch: listener =>
      operations.run('location.watch', [], async () => {
        assertAllowed()
        const timer = setInterval(() => {
          const fix = app.state() === 'active' && measure()
          if (fix) listener(fix)
        }, 1000)
        return () => clearInterval(timer)
      }),
    servicesOn: () =>
      operations.run('location.servicesOn', [], () => settings.getState().servicesOn),
    askServicesOn: () =>
      operations.run('location.askServicesOn', [], async () => {
        const choices = [{label: 'Turn on', value: 'on'}]
        const answer = await system.ask({title: 'Turn on location?', choices})
        if (!answer) throw new Error('The user left location off')
        settings.setState({servicesOn: true})
      }),

    settings,
    /** The position that the phone measured so long ago; null without reception. */
    measure,
  } satisfies Location & Record<string, unknown>
}

const toSquare = (degrees: number) => Math.round(degrees / SQUARE) * SQUARE

const blurred = ({latitude, longitude}: Fix['coords']): Fix['coords'] => ({
  latitude: toSquare(latitude),
  longitude: toSquare(longitude),
  speed: null,
  heading: null,
  accuracy: APPROXIMATE_METRES,
})

export type SimulatedLocation = ReturnType<typeof createLocation>
