import type {FastifyRequest} from 'fastify'
import {folded} from '@/data/search'
import {type Account, inOwnUnits} from '../accounts/account'
import {type DueItem, itemsFor, type Kind} from '../maintenance/items'
import {marketOf} from '../markets/markets'
import {pictureUrl} from '../pictures/pictures'
import {catalogueEntry, type ModelRow, modelNamed} from '../vehicleSpecs/catalogue'
import {buildsMotorbikes} from '../vehicleSpecs/motorbikes'
import {isOfMotorbike} from './plate'
import type {VehicleRow} from './queries'

/** The vehicle as its owner reads it. */
export function vehicleRecord(row: VehicleRow, account: Account, request: FastifyRequest) {
  const {account_id, picture, vehicle_spec_id, ...vehicle} = row
  const entry = catalogueEntry(vehicle_spec_id)
  // Another model may have been typed since.
  const isStillThat = entry?.model === modelOf(row)
  return {
    ...vehicle,
    is_ev: row.fuel_type === 'Điện',
    is_hybrid: row.fuel_type === 'Hybrid',
    is_motorbike: isMotorbike(kindOf(row)),
    is_default: Boolean(row.is_default && !row.is_sold),
    dang_nghi: Boolean(row.dang_nghi),
    is_sold: Boolean(row.is_sold),
    anh_url: pictureUrl(request, picture),
    market: inOwnUnits(marketOf(row.country_code), account),
    spec:
      entry && isStillThat
        ? {
            drivetrain: entry.spec.drivetrain,
            seats: entry.spec.seats,
            vehicle_model: {id: entry.model.id, name: entry.model.name},
          }
        : undefined,
  }
}

type Described = Pick<VehicleRow, 'fuel_type' | 'vehicle_spec_id' | 'make' | 'model'> &
  Partial<Pick<VehicleRow, 'ten' | 'bien_so' | 'country_code'>>

/** By its name, which may have been corrected after a model was picked. */
export const modelOf = ({vehicle_spec_id, make, model}: Described) =>
  modelNamed(make, model) ?? catalogueEntry(vehicle_spec_id)?.model

export function kindOf(vehicle: Described): Kind {
  const {make, model, bien_so, country_code, fuel_type} = vehicle
  const isTold =
    buildsMotorbikes(make) ||
    (country_code === 'VN' && (isOfMotorbike(bien_so) || isCalledMotorbike(vehicle)))
  const isUnknown = !modelNamed(make, model)
  return kindFrom((isUnknown && isTold) || modelOf(vehicle)?.isMotorbike, fuel_type === 'Điện')
}

/** "Wave cũ" or "Xe máy", where its owner told nothing else of it. */
function isCalledMotorbike({ten = '', make, model, bien_so, vehicle_spec_id}: Described) {
  if (make || model || bien_so || vehicle_spec_id) return false
  const name = folded(ten).replace(/^xe (?!may\b)/, '')
  return /^xe may\b/.test(name) || buildsMotorbikes(name) || modelNamed(null, name)?.isMotorbike
}

/** The work that comes round again for such a vehicle. */
export const itemsOf = (vehicle: Described): DueItem[] =>
  itemsWith(modelOf(vehicle), kindOf(vehicle))

export const itemsOfModel = (model: ModelRow): DueItem[] =>
  itemsWith(model, kindFrom(model.isMotorbike, model.kind === 'electric'))

function itemsWith(model: ModelRow | undefined, kind: Kind) {
  const {isAirCooled, hasChain} = model?.figures ?? {}
  const lacking = [isAirCooled && 'coolant', ...(hasChain ? ['drive_belt', 'gearbox_oil'] : [])]
  return itemsFor(kind).filter(({key}) => !lacking.includes(key))
}

function kindFrom(isMotorbike: boolean | undefined, isElectric: boolean): Kind {
  if (isMotorbike) return isElectric ? 'electricMotorbike' : 'motorbike'
  return isElectric ? 'electric' : 'car'
}

export const isMotorbike = (kind: Kind) => kind === 'motorbike' || kind === 'electricMotorbike'
export const isElectric = (kind: Kind) => kind === 'electric' || kind === 'electricMotorbike'

export const timezoneOf = (row: Pick<VehicleRow, 'country_code'>) =>
  marketOf(row.country_code).timezone
