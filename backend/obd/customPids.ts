import {crc32} from 'node:zlib'
import {CUSTOM_PID_DEFINITIONS, type CustomPidDefinition} from '@/data/customPids'
import {folded} from '@/data/search'
import type {Backend} from '../backend'
import {missing} from '../http/refusal'
import {filled, record} from '../http/schema'

const slugOf = (vehicle: string) => folded(vehicle).replace(/[^a-z0-9]+/g, '-')

const byVehicle = new Map<string, CustomPidDefinition[]>()
for (const definition of CUSTOM_PID_DEFINITIONS) {
  const slug = slugOf(definition.vehicle)
  byVehicle.set(slug, [...(byVehicle.get(slug) ?? []), definition])
}

const manifest = [...byVehicle].map(([slug, entries]) => ({
  vehicle: entries[0]?.vehicle,
  slug,
  // Phones load a list again when its version changes.
  version: crc32(JSON.stringify(entries)),
}))

/** Sorted by name, so that the models of a make stand together. */
const coverage = [...byVehicle]
  .sort(([one], [other]) => (one < other ? -1 : 1))
  .map(([slug, entries]) => {
    const odometers = entries.filter(({label}) => /^odometer(,|$)/i.test(label))
    return {
      vehicle: entries[0]?.vehicle,
      slug,
      signal_count: entries.length,
      has_odometer: odometers.length > 0,
      odometer_experimental:
        odometers.length > 0 && odometers.every(({experimental}) => experimental),
    }
  })

/** The makers' own live values, model by model. The app carries the same tables. */
export function customPidRoutes({api}: Backend) {
  api.get('/obd/custom-pids/manifest', () => ({vehicles: manifest}))

  api.get('/obd/custom-pids/coverage', () => ({
    vehicle_count: coverage.length,
    odometer_count: coverage.filter(({has_odometer}) => has_odometer).length,
    vehicles: coverage,
  }))

  const bySlug = record({slug: filled()})
  api.get('/obd/custom-pids/vehicle/:slug', {schema: {params: bySlug}}, request => {
    const entries = byVehicle.get(request.params.slug)
    if (!entries) throw missing()
    return {entries}
  })
}
