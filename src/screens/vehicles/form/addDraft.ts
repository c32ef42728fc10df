import type {VehicleBrand, VehicleModel, VehicleSpec} from '@/api/vehicleSpecs'
import type {VehicleFields} from '@/api/vehicles'
import {distance, emptyField, type Field, figureOf} from '@/components/form/field'
import {type CavetFields, EMPTY_CAVET_FIELDS, isElectricMake} from '@/recognition/registration'
import {countryPayload, type RegionProfile} from '@/region'
import {formatOrKeepOriginal} from '../plate'
import {descriptionOf, emptyDraft, figuresOf, type VehicleDraft} from './vehicleDraft'
import {extraToPayload} from './vehicleExtra'

export type AddDraft = VehicleDraft & {
  odometer: Field
  /** The version that the vehicle is linked to. It outlives a make and model edited by hand. */
  specId: number | null
  /** Make and model are typed instead of picked. */
  manual: boolean
  /** What is chosen in the catalogue. */
  picked: Picked
  /** The fuel type that a version or a paper chose, and the one that it took the place of. */
  fuelOfVersion?: {chosen: string; before: string}
  /** What the registration paper said that was scanned. */
  paper?: CavetFields
}

export type Picked = {brand?: VehicleBrand; model?: VehicleModel; spec?: VehicleSpec}

export const newVehicle: AddDraft = {
  ...emptyDraft,
  odometer: emptyField,
  specId: null,
  manual: false,
  picked: {},
}

/**
 * Takes over what a registration paper says; the rest stays as it is, but for what another vehicle's paper had
 * filled in before.
 */
export function applyCavetFields(draft: AddDraft, confirmed: CavetFields): Partial<AddDraft> {
  const read = {...confirmed, bien_so: formatOrKeepOriginal(confirmed.bien_so) ?? ''}
  const {bien_so, make, model, mau, vin, engine_no} = read
  const {name, paper = EMPTY_CAVET_FIELDS} = draft
  const isOther = differ(paper.bien_so, bien_so) || differ(paper.vin, vin)
  const left: Partial<AddDraft> = isOther ? withoutPaper(draft, paper) : {}
  const known = isOther ? read : {...paper, ...filled(read)}
  const extra = filled({mau, vin, engine_no})
  return {
    ...left,
    ...filled({plate: bien_so, make, model}),
    ...((make || model) && {manual: true, ...fuelOf(known, draft)}),
    ...(Object.keys(extra).length > 0 && {
      extra: {...draft.extra, ...left.extra, ...extra},
      extraOpen: true,
    }),
    ...((!name.trim() || name === nameOf(paper)) && (isOther || make || model)
      ? {name: nameOf(known)}
      : {}),
    paper: known,
  }
}

function fuelOf(paper: CavetFields, {fuelType, fuelOfVersion}: AddDraft): Partial<AddDraft> {
  const before = fuelOfVersion?.chosen === fuelType ? fuelOfVersion.before : fuelType
  const chosen = isElectricMake(paper) ? 'Điện' : before
  return chosen === fuelType ? {} : {fuelType: chosen, fuelOfVersion: {chosen, before}}
}

const nameOf = ({make, model}: CavetFields): string => `${make} ${model}`.trim()
const differ = (before: string, now: string): boolean => !!before && !!now && before !== now

function withoutPaper(
  {plate, make, model, extra}: AddDraft,
  paper: CavetFields,
): Pick<AddDraft, 'plate' | 'make' | 'model' | 'extra'> {
  const unlessRead = (value: string, read: string) => (value === read ? '' : value)
  return {
    plate: unlessRead(plate, paper.bien_so),
    make: unlessRead(make, paper.make),
    model: unlessRead(model, paper.model),
    extra: {
      ...extra,
      mau: unlessRead(extra.mau, paper.mau),
      vin: unlessRead(extra.vin, paper.vin),
      engine_no: unlessRead(extra.engine_no, paper.engine_no),
    },
  }
}

type Given = {
  region: RegionProfile
  country: string
  countryShown: boolean
}

/** Fields with nothing in them are left out. */
export function newFields(draft: AddDraft, given: Given): VehicleFields {
  const {region, country, countryShown} = given
  return {
    ten: draft.name.trim(),
    fuel_type: draft.fuelType,
    // The server makes an account's first one the default. This phone may not know of another phone's.
    is_default: draft.isDefault,
    ...countryPayload(countryShown, country),
    vehicle_type: 'oto',
    ...filled({
      ...descriptionOf(draft),
      odo_ban_dau: figureOf(draft.odometer, distance, region),
      ...figuresOf(draft, region),
      vehicle_spec_id: draft.specId,
      ...extraToPayload(draft.extra),
    }),
  }
}

/** Without the entries that hold nothing. */
const filled = <Values extends Record<string, string | number | null>>(
  values: Values,
): {[Key in keyof Values]?: NonNullable<Values[Key]>} =>
  Object.fromEntries(
    Object.entries(values).filter(([, value]) => value !== null && value !== ''),
  ) as {[Key in keyof Values]?: NonNullable<Values[Key]>}
