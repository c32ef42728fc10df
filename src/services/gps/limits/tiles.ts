import {sessionIsEnding, sessionNumber} from '@/api/client/session'
import {speedLimitApi} from '@/api/speedLimits'
import {DAY_MS} from '@/data/durations'
import {msSince} from '@/platform/clock'
import {json} from '@/platform/stores/shapes'
import {storedEach} from '@/platform/stores/stored'
import {untilDone} from '@/platform/untilDone'
import {cellsAround} from './cells'
import {parseRawTile, type SpeedLimitSegment, type Tile} from './segments'

const MOST_CELLS = 400

/** The version is 0 while the server has sent no tile of the cell. */
type Entry = {version: number; lastCheckedAt: number; lastUsedAt: number}
type TileIndex = Record<string, Entry>

/** The index lies among the tiles as "sl_tile_index"; no cell's name has an "i". */
const storedIndex = storedEach(
  'sl_tile_*',
  json<TileIndex>(index =>
    Object.values(index).every(entry =>
      [entry.version, entry.lastCheckedAt, entry.lastUsedAt].every(Number.isFinite),
    ),
  ),
)('index')
const storedTile = storedEach(
  'sl_tile_*',
  json<Tile>(({segments}) => Array.isArray(segments)),
)

/** The roads around the phone, fetched once and kept for the next drives. */
export function createSpeedLimitTiles() {
  const loaded = new Map<string, readonly SpeedLimitSegment[]>()
  const readIndex = () => untilDone(() => storedIndex.getOr<TileIndex>({}))
  let loadIndex = readIndex()
  let downloading = false
  /** The cell in which the index was last written. It is too long to be written at each position. */
  let notedIn: string | undefined
  let near: {cell: string | undefined; segments: readonly SpeedLimitSegment[]} | null = null

  let session = sessionNumber()
  let mayBeGone = false
  storedIndex.onChange(() => {
    mayBeGone = true
  })

  /** The tiles tell where somebody drove, and go from the phone with a deleted account. */
  async function forgetWhatIsGone(): Promise<void> {
    if (!mayBeGone && session === sessionNumber()) return
    session = sessionNumber()
    mayBeGone = false
    if (await storedIndex.get()) return
    loadIndex = readIndex()
    loaded.clear()
    near = null
  }

  function load(cell: string, segments: readonly SpeedLimitSegment[]): void {
    loaded.set(cell, segments)
    near = null
  }

  async function readStored(cell: string): Promise<void> {
    const tile = await storedTile(cell).getOr(null)
    if (tile && !loaded.has(cell)) load(cell, tile.segments)
  }

  async function refresh(
    index: TileIndex,
    cells: string[],
    now: number,
    isOver: () => boolean,
  ): Promise<void> {
    // Version 0 for a tile that got lost on the phone, so that the server sends it again.
    const version = (cell: string) => (loaded.has(cell) ? (index[cell]?.version ?? 0) : 0)
    const newer = await speedLimitApi.newerTiles(cells.map(cell => `${cell}:${version(cell)}`))
    for (const cell of cells)
      index[cell] = {version: 0, lastUsedAt: now, ...index[cell], lastCheckedAt: now}
    await Promise.allSettled(
      newer.map(async ({tile_key: cell, version, url}) => {
        const tile = parseRawTile(await speedLimitApi.download(url))
        if (isOver()) return
        load(cell, tile.segments)
        await storedTile(cell).set(tile)
        index[cell] = {version, lastCheckedAt: now, lastUsedAt: now}
      }),
    )
    if (isOver()) return
    await forgetOldest(index)
    await storedIndex.set(index)
  }

  async function forgetOldest(index: TileIndex): Promise<void> {
    const cells = Object.entries(index).sort(
      ([, one], [, other]) => one.lastUsedAt - other.lastUsedAt,
    )
    const surplus = cells.slice(0, Math.max(0, cells.length - MOST_CELLS))
    for (const [cell] of surplus) {
      delete index[cell]
      loaded.delete(cell)
    }
    await Promise.allSettled(surplus.map(([cell]) => storedTile(cell).remove()))
  }

  async function ensure(cells: string[]): Promise<void> {
    const begun = sessionNumber()
    /** Whoever drove here has signed out since, and may have deleted the account. */
    const isOver = () => begun !== sessionNumber()
    await forgetWhatIsGone()
    const index = await loadIndex()
    const now = Date.now()
    await Promise.all(cells.filter(cell => index[cell] && !loaded.has(cell)).map(readStored))
    if (downloading || isOver()) return
    const stale = cells.filter(cell => {
      const entry = index[cell]
      if (entry) entry.lastUsedAt = now
      return !entry || !loaded.has(cell) || msSince(entry.lastCheckedAt) > DAY_MS
    })
    if (!stale.length) {
      if (notedIn === cells[0]) return
      notedIn = cells[0]
      return storedIndex.set(index)
    }
    downloading = true
    await refresh(index, stale, now, isOver).finally(() => {
      downloading = false
    })
  }

  return {
    /** Fetches missing and newer tiles. A failure is ignored, since the next position tries again. */
    async ensureTilesAround(lat: number, lng: number): Promise<void> {
      if (!downloading && !sessionIsEnding()) await ensure(cellsAround(lat, lng)).catch(() => {})
    },

    /**
     * The roads around a position, as far as they are loaded. The same list until the cell or its
     * roads change.
     */
    getSegmentsNear(lat: number, lng: number): readonly SpeedLimitSegment[] {
      const cells = cellsAround(lat, lng)
      if (near?.cell !== cells[0])
        near = {cell: cells[0], segments: cells.flatMap(cell => loaded.get(cell) ?? [])}
      return near?.segments ?? []
    },

    /** Roads of a made-up drive, for this run of the app only. */
    __seedForDemo: load,
  }
}

export const {ensureTilesAround, getSegmentsNear, __seedForDemo} = createSpeedLimitTiles()
