import type {ServiceList} from '@/api/services'
import {vehicleName, vehicleOdometer, vehiclePlate} from '@/api/vehicleFacts'
import type {Vehicle} from '@/api/vehicles'
import {TOLD_TO_BUYERS} from '@/data/buyers'
import type {Translate} from '@/i18n'
import {formatKm, formatVND, type RegionProfile} from '@/region'

type Context = {link: string | null | undefined; region: RegionProfile; t: Translate}

/** The notebook in the few words that somebody would send. What was never recorded isn't mentioned. */
export function summaryOf(vehicle: Vehicle, services: ServiceList, context: Context): string {
  const {link, region, t} = context
  const name = vehicleName(vehicle) || t('dossier.my_vehicle')
  const plate = vehiclePlate(vehicle) && ` (${vehiclePlate(vehicle)})`
  const odometer = vehicleOdometer(vehicle)
  const odo = formatKm(odometer, region)
  if (link) {
    // As many as the page behind the link names.
    const told = services.data.filter(({loai}) => TOLD_TO_BUYERS.includes(loai))
    const spent = told.reduce((sum, {chi_phi}) => sum + Number(chi_phi ?? 0), 0)
    const upkeep = {count: told.length, cost: formatVND(spent, region)}
    return t('dossier.share_summary', {name, plate, odo, ...upkeep, url: link})
  }
  const {total: count = 0, total_cost} = services.meta ?? {}
  const cost = formatVND(total_cost, region)
  return [
    `${t('common.vehicle')}: ${name}${plate}`,
    odometer !== null && `ODO: ${odo}`,
    Number(total_cost) > 0 &&
      `${t('dossier.total_service_cost')}: ${cost} (${t('reports.times_count', {count})})`,
    'Tarquel',
  ]
    .filter(Boolean)
    .join('\n')
}
