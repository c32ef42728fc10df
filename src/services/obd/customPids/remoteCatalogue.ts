import {apiClient} from '@/api/client/client'
import {DAY_MS} from '@/data/durations'
import {msSince} from '@/platform/clock'
import {json} from '@/platform/stores/shapes'
import {stored, storedEach} from '@/platform/stores/stored'
import {
  belongsTo,
  type CustomPidDefinition,
  isReadRequest,
  normalizeVehicleKey,
  resolveCustomPidsForVehicle,
} from './definitions'

type ManifestEntry = {vehicle?: string; slug: string; version: string | number}
type CustomPidManifest = {
  entries: ManifestEntry[]
  /** Epoch ms. */
  fetchedAt: number
}

type Surroundings = {
  /** Resolves with the body of the answer. */
  fetchJson(path: string): Promise<{vehicles?: ManifestEntry[]; entries?: unknown}>
}

const storedManifest = stored(
  'obd_custom_pid_manifest',
  json<CustomPidManifest>(({entries}) => Array.isArray(entries)),
)
/** By slug and version. */
const storedList = storedEach('obd_custom_pid_vehicle_*', json<unknown[]>(Array.isArray))

/** What the server knows of vehicles' own values, kept for the times without a network. */
export function createCustomPidCatalogue({fetchJson}: Surroundings) {
  let manifest: CustomPidManifest | null = null
  let pendingManifest: Promise<CustomPidManifest> | null = null
  /** By make and model. An empty list: the server has none. */
  const lists = new Map<string, CustomPidDefinition[]>()
  const inFlight = new Set<string>()

  async function downloadManifest(): Promise<CustomPidManifest> {
    manifest ??= await storedManifest.getOr(null)
    try {
      const {vehicles = []} = await fetchJson('/obd/custom-pids/manifest')
      manifest = {entries: vehicles, fetchedAt: Date.now()}
      await storedManifest.set(manifest).catch(() => {})
    } catch {
      // An older manifest serves as well.
    }
    return manifest ?? {entries: [], fetchedAt: 0}
  }

  async function loadManifest(): Promise<CustomPidManifest> {
    if (manifest && msSince(manifest.fetchedAt) < DAY_MS) return manifest
    pendingManifest ??= downloadManifest().finally(() => {
      pendingManifest = null
    })
    return pendingManifest
  }

  async function loadList(key: string, {slug, version}: ManifestEntry): Promise<void> {
    const list = storedList(`${slug}_${version}`)
    const kept = await list.getOr(null)
    if (kept) {
      lists.set(key, acceptableRows(kept))
      return
    }
    inFlight.add(key)
    try {
      const {entries = []} = await fetchJson(`/obd/custom-pids/vehicle/${slug}`)
      lists.set(key, acceptableRows(entries))
      if (Array.isArray(entries)) await list.set(entries).catch(() => {})
    } finally {
      inFlight.delete(key)
    }
  }

  /** Has the vehicle's list in memory when the server has one. Never rejects. */
  async function ensureVehicleCustomPidsLoaded(make: string, model: string): Promise<void> {
    const key = normalizeVehicleKey(make + model)
    if (inFlight.has(key)) return
    try {
      const {entries} = await loadManifest()
      const entry = entries.find(belongsTo(make, model))
      if (!entry) lists.set(key, [])
      else if (!lists.has(key)) await loadList(key, entry)
    } catch {
      // The next call tries again; the built-in values serve meanwhile.
    }
  }

  const getRemoteCustomPids = (make: string, model: string): CustomPidDefinition[] =>
    lists.get(normalizeVehicleKey(make + model)) ?? []

  /**
   * The server's list takes the place of the built-in values. One that has some of the same is an older state of
   * the built-in table, which only adds what that lacks.
   */
  function getCustomPidsForVehicle(make: string, model: string): CustomPidDefinition[] {
    const remote = getRemoteCustomPids(make, model)
    const builtIn = resolveCustomPidsForVehicle(make, model)
    const ids = new Set(builtIn.map(({id}) => id))
    const added = remote.filter(({id}) => !ids.has(id))
    return remote.length > 0 && added.length === remote.length ? remote : [...builtIn, ...added]
  }

  return {ensureVehicleCustomPidsLoaded, getRemoteCustomPids, getCustomPidsForVehicle}
}

/** Without one of them nothing can be asked, or no answer read. */
const NEEDED = ['id', 'ecuHeader', 'mode', 'pid', 'formula'] as const

const isWhole = (row?: CustomPidDefinition | null): row is CustomPidDefinition =>
  NEEDED.every(name => typeof row?.[name] === 'string')

/** A row that would do more than read has no place in a moving car. */
const acceptableRows = (rows: unknown): CustomPidDefinition[] =>
  Array.isArray(rows) ? rows.filter(row => isWhole(row) && isReadRequest(row)) : []

export const {ensureVehicleCustomPidsLoaded, getRemoteCustomPids, getCustomPidsForVehicle} =
  createCustomPidCatalogue({
    fetchJson: async path => (await apiClient.get(path)).data,
  })
