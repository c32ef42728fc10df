import type {Notebook} from '@/api/services'
import {vehicleName, vehicleOdometer, vehiclePlate} from '@/api/vehicleFacts'
import type {Vehicle} from '@/api/vehicles'
import type {Translate} from '@/i18n'
import {formatKm, formatVND, type RegionProfile} from '@/region'

type Context = {link: string | null | undefined; region: RegionProfile; t: Translate}

/** The notebook in the few words that somebody would send. What was never recorded isn't mentioned. */
export function summaryOf(vehicle: Vehicle, notebook: Notebook, context: Context): string {
  const {link, region, t} = context
  const name = vehicleName(vehicle) || t('dossier.my_vehicle')
  const plate = vehiclePlate(vehicle) && ` (${vehiclePlate(vehicle)})`
  const odometer = vehicleOdometer(vehicle)
  const odo = formatKm(odometer, region)
  const count = notebook.services.length
  const cost = formatVND(notebook.cost, region)
  if (link) return t('dossier.share_summary', {name, plate, odo, count, cost, url: link})
  return [
    `${t('common.vehicle')}: ${name}${plate}`,
    odometer !== null && `ODO: ${odo}`,
    notebook.cost > 0 &&
      `${t('dossier.total_service_cost')}: ${cost} (${t('reports.times_count', {count})})`,
    'Tarquel',
  ]
    .filter(Boolean)
    .join('\n')
}
