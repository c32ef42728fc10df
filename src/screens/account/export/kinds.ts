import type {AccountExport} from '@/api/accountExport'
import type {IconName} from '@/components/icons/Icon'

export const KINDS = [
  {kind: 'vehicles', icon: 'car-side'},
  {kind: 'refuels', icon: 'gas-pump'},
  {kind: 'services', icon: 'wrench'},
  {kind: 'odo', icon: 'road'},
  {kind: 'reminders', icon: 'bell'},
] as const satisfies readonly {kind: string; icon: IconName}[]

type Kind = (typeof KINDS)[number]['kind']

const length = (list: unknown): number => (Array.isArray(list) ? list.length : 0)

/** How many records of each kind an export holds; what is missing counts as none. */
export function countsOf({vehicles, refuels}: AccountExport): Record<Kind, number> {
  const ofAll = (list: 'service_logs' | 'odometer_readings' | 'reminders') =>
    Array.isArray(vehicles) ? vehicles.reduce((sum, one) => sum + length(one[list]), 0) : 0
  return {
    vehicles: length(vehicles),
    refuels: length(refuels),
    services: ofAll('service_logs'),
    odo: ofAll('odometer_readings'),
    reminders: ofAll('reminders'),
  }
}
