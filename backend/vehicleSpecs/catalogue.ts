import {folded} from '@/data/search'
import {cars} from './cars'
import {electricCars} from './electricCars'
import {motorbikes} from './motorbikes'

/** Published figures of a version; what isn't sure is left out. */
export type Figures = {
  /** Litres. */
  tank?: number
  /** L/100 km. */
  comb?: number
  /** kWh. */
  battery?: number
  /** km. */
  range?: number
  drivetrain?: string
  seats?: number
  /** Has no coolant. */
  isAirCooled?: true
  /** Has neither a belt nor a gearbox with oil of its own. */
  hasChain?: true
}

/** `number` stands for this version of its model for ever; `figures` are those that differ from the model's. */
export type VersionRow = [
  number: number,
  name: string,
  from?: number,
  to?: number | null,
  figures?: Figures,
]

/** Stored vehicles name their version by its model's id and its number, so an id never changes. */
export type ModelRow = {
  id: number
  brand: string
  name: string
  figures: Figures
  versions: VersionRow[]
  kind?: 'electric' | 'hybrid'
  isMotorbike?: boolean
}

const rows: ModelRow[] = [...cars, ...electricCars, ...motorbikes]

export const brands = [...new Set(rows.map(row => row.brand))].map((name, index) => ({
  id: index + 1,
  name,
}))
const brandId = (name: string) => brands.find(brand => brand.name === name)?.id ?? 0

export const models = rows.map(({id, brand, name, isMotorbike}) => ({
  id,
  brand_id: brandId(brand),
  name,
  is_motorbike: !!isMotorbike,
}))

export const specs = rows.flatMap(model =>
  model.versions.map(([number, version, from, to, own]) => {
    const figures = {...model.figures, ...own}
    return {
      id: model.id * 100 + number,
      model_id: model.id,
      version,
      year_from: from ?? null,
      year_to: to ?? null,
      tank: figures.tank ?? null,
      comb: figures.comb ?? null,
      battery: figures.battery ?? null,
      range_km: figures.range ?? null,
      drivetrain: figures.drivetrain ?? null,
      seats: figures.seats ?? null,
      is_ev: model.kind === 'electric',
      is_hybrid: model.kind === 'hybrid',
    }
  }),
)

export const modelById = new Map(rows.map(row => [row.id, row]))
const specById = new Map(specs.map(spec => [spec.id, spec]))

/** The catalogue's entry that a vehicle was made from. */
export function catalogueEntry(specId: number | null) {
  const spec = specById.get(specId ?? 0)
  const model = modelById.get(spec?.model_id ?? 0)
  return spec && model && {spec, model}
}

/** Finds a name at the start of a text, however its words are set apart: "Airblade", "SH150i". */
function spelt(name: string): string {
  const words = folded(name).match(/[a-z]+|\d+/g) ?? []
  const longer = /\d$/.test(name) ? '\\d' : '[a-z]'
  return `${words.join('[^a-z\\d]*')}(?!${longer})`
}

/** Motorbikes of one family need the same care: a "Wave S" is like the other ones. */
const typedNames = rows.map(row => {
  const {brand, name, isMotorbike} = row
  const family = isMotorbike ? `|${spelt(name.split(' ', 1).join())}` : ''
  return {row, typed: RegExp(`^(?:${spelt(brand)} )*(?:${spelt(name)}${family})`)}
})

/** The model that somebody typed by hand, when it is one of ours; more words may follow its name. */
export function modelNamed(make: string | null, model: string | null): ModelRow | undefined {
  const text = folded(`${make ?? ''} ${model ?? ''}`)
  const found = typedNames.flatMap(({row, typed}) => {
    const name = typed.exec(text)?.[0]
    return name ? [{row, length: name.length}] : []
  })
  return found.sort((one, other) => other.length - one.length)[0]?.row
}
