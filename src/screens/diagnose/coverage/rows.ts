import type {CoveredVehicle} from '@/api/obd'

export type Wanted = {name: string; odometer: boolean; experimental: boolean}
type Section = {title: string; key: string; data: CoveredVehicle[]}

/** So that "hondacity" and "Honda-City" both find the Honda City. */
const folded = (name: string): string => name.toLowerCase().replace(/[\s_-]+/g, '')

/** What passes the search, by make, in the order of the list. */
export function sectionsOf(
  vehicles: readonly CoveredVehicle[],
  {name, odometer, experimental}: Wanted,
): Section[] {
  const wanted = folded(name)
  const sections: Section[] = []
  for (const row of vehicles) {
    if (!folded(row.vehicle).includes(wanted)) continue
    if ((odometer && !row.has_odometer) || (experimental && !row.odometer_experimental)) continue
    const title = row.vehicle.split(' ', 1)[0] || row.vehicle
    const last = sections.at(-1)
    if (last?.title === title) last.data.push(row)
    // A make may come again further down.
    else sections.push({title, key: row.slug, data: [row]})
  }
  return sections
}
