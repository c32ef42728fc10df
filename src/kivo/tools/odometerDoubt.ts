import {listIn} from '@/api/client/client'
import type {OdometerReading} from '@/api/odometer'
import type {Refuel} from '@/api/refuels'
import {canFollow, habitsIn, isExtremeFor, isFarFor, isLeap} from '@/data/odometer'
import {translate} from '@/i18n'
import {formatKm, type RegionProfile} from '@/region'
import {TarquelApi} from './tarquelApi'

type Reading = Pick<OdometerReading, 'odometer' | 'ngay'>

/** What speaks against a reading, in words; undefined when it fits the log, or the log can't be had. */
export async function odometerDoubt(
  vehicleId: number,
  reading: Reading,
  region: RegionProfile,
): Promise<string | undefined> {
  const [log, refuels] = await Promise.all([
    TarquelApi.getCurrentOdometer(vehicleId).catch(() => undefined),
    TarquelApi.getRefuels(vehicleId).catch(() => undefined),
  ])
  // The newest first. One that is doubted itself proves nothing.
  const sure = listIn<OdometerReading>(log).filter(({warning}) => !warning)
  const isLater = ({ngay}: Reading) => ngay.slice(0, 10) > reading.ngay
  const before = sure.find(one => !isLater(one))
  const after = sure.findLast(isLater)
  const last = formatKm(before?.odometer, region)
  if (before && before.odometer > reading.odometer) return translate('kivo.write.odo_lower', {last})
  if (after && !canFollow(reading, after))
    return translate('kivo.write.odo_misfit', {next: formatKm(after.odometer, region)})
  const isFar = before && !after && isFarSince(before, reading, sure, listIn<Refuel>(refuels))
  return before && (isLeap(before, reading) || isFar)
    ? translate('kivo.write.odo_leap', {last})
    : undefined
}

/** As the server judges it, by the newest pages of the log. */
function isFarSince(
  before: Reading,
  reading: Reading,
  log: readonly Reading[],
  refuels: readonly Refuel[],
): boolean {
  const read = refuels.flatMap(({odometer, ngay}) => (odometer ? {odometer, ngay} : []))
  const habits = habitsIn(log.toReversed(), read.toReversed())
  return isFarFor(before, reading, habits) || isExtremeFor(before, reading, habits)
}
