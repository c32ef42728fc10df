import {cars} from './cars'

type VersionRow = {
  /** Counted within the model; never used again for another version. */
  id: number
  version?: string
  from?: number
  to?: number
  /** Litres, L/100 km, kWh, km. */
  tank?: number
  comb?: number
  battery?: number
  range?: number
  drivetrain?: string
  seats?: number
}

export type ModelRow = {
  /** Stored with vehicles, so it stays with the model. */
  id: number
  brand: string
  name: string
  kind?: 'electric' | 'hybrid'
  isMotorbike?: boolean
  versions: VersionRow[]
}

const rows: ModelRow[] = [...cars]

export const brands = [...new Set(rows.map(row => row.brand))].map((name, index) => ({
  id: index + 1,
  name,
}))
const brandId = (name: string) => brands.find(brand => brand.name === name)?.id ?? 0

export const models = rows.map(({id, brand, name}) => ({id, brand_id: brandId(brand), name}))

export const specs = rows.flatMap(model =>
  model.versions.map(version => ({
    id: model.id * 100 + version.id,
    model_id: model.id,
    version: version.version ?? '',
    year_from: version.from ?? null,
    year_to: version.to ?? null,
    tank: version.tank ?? null,
    comb: version.comb ?? null,
    battery: version.battery ?? null,
    range_km: version.range ?? null,
    drivetrain: version.drivetrain ?? null,
    seats: version.seats ?? null,
    is_ev: model.kind === 'electric',
    is_hybrid: model.kind === 'hybrid',
  })),
)

const modelById = new Map(rows.map(row => [row.id, row]))
const specById = new Map(specs.map(spec => [spec.id, spec]))

/** The catalogue's entry that a vehicle was made from. */
export function catalogueEntry(specId: number | null) {
  const spec = specById.get(specId ?? 0)
  const model = modelById.get(spec?.model_id ?? 0)
  return spec && model && {spec, model}
}
