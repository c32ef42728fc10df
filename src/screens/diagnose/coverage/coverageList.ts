import {type CoveredVehicle, obdApi} from '@/api/obd'
import {DAY_MS} from '@/data/durations'
import {msSince} from '@/platform/clock'
import {json} from '@/platform/stores/shapes'
import {stored} from '@/platform/stores/stored'

export type CustomPidCoverage = {
  vehicleCount: number
  odometerCount: number
  vehicles: CoveredVehicle[]
  /** Epoch ms. */
  fetchedAt: number
}

const storedCoverage = stored(
  'obd_custom_pid_coverage_v1',
  json<CustomPidCoverage>(({vehicles}) => Array.isArray(vehicles)),
)

const isFresh = (coverage: CustomPidCoverage | null): coverage is CustomPidCoverage =>
  !!coverage && msSince(coverage.fetchedAt) < DAY_MS

export function createCoverageList() {
  let known: CustomPidCoverage | null = null
  let running: Promise<CustomPidCoverage> | undefined

  async function load(force: boolean): Promise<CustomPidCoverage> {
    known ??= await storedCoverage.getOr(null)
    if (isFresh(known) && !force) return known
    try {
      known = await fetchCoverage()
      storedCoverage.set(known).catch(() => {})
      return known
    } catch (error) {
      if (known) return known
      throw error
    }
  }

  return async (force = false): Promise<CustomPidCoverage> => {
    if (isFresh(known) && !force) return known
    running ??= load(force).finally(() => {
      running = undefined
    })
    return running
  }
}

/** Asked for once a day; an older list is better than none. Rejects when there is no list at all. */
export const getObdCustomPidCoverage = createCoverageList()

async function fetchCoverage(): Promise<CustomPidCoverage> {
  const {data: body} = await obdApi.customPidCoverage()
  if (!body.vehicles) throw new Error('This is no list of vehicles')
  const {vehicles, vehicle_count = vehicles.length} = body
  const {odometer_count = vehicles.filter(({has_odometer}) => has_odometer).length} = body
  return {
    vehicleCount: vehicle_count,
    odometerCount: odometer_count,
    vehicles,
    fetchedAt: Date.now(),
  }
}
