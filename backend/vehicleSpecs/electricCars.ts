import type {Figures, ModelRow, VersionRow} from './catalogue'

const electric = (
  id: number,
  brand: string,
  name: string,
  figures: Figures,
  versions: VersionRow[],
): ModelRow => ({
  id,
  brand,
  name,
  figures: {seats: 5, drivetrain: 'FWD', ...figures},
  versions,
  kind: 'electric',
})

/** Electric cars sold in Vietnam; the range as their makers state it. */
export const electricCars: ModelRow[] = [
  electric(2001, 'VinFast', 'VF 3', {battery: 18.64, range: 210, seats: 4, drivetrain: 'RWD'}, [
    [1, '', 2024],
  ]),
  electric(2002, 'VinFast', 'VF 5', {battery: 37.23, range: 326}, [[1, 'Plus', 2023]]),
  electric(2003, 'VinFast', 'VF 6', {battery: 59.6}, [
    [1, 'Eco', 2023, null, {range: 399}],
    [2, 'Plus', 2023, null, {range: 381}],
  ]),
  electric(2004, 'VinFast', 'VF 7', {}, [
    [1, 'Eco', 2023, null, {battery: 59.6, range: 375}],
    [2, 'Plus', 2023, null, {battery: 75.3, range: 431, drivetrain: 'AWD'}],
  ]),
  electric(2005, 'VinFast', 'VF 8', {drivetrain: 'AWD'}, [
    [1, 'Eco', 2022],
    [2, 'Plus', 2022],
  ]),
  electric(2006, 'VinFast', 'VF 9', {drivetrain: 'AWD', seats: 7}, [
    [1, 'Eco', 2023],
    [2, 'Plus', 2023],
  ]),
  electric(2007, 'VinFast', 'VF e34', {battery: 42}, [[1, '', 2021]]),
  electric(2101, 'BYD', 'Dolphin', {battery: 44.9, range: 405}, [[1, '', 2024]]),
  electric(2102, 'BYD', 'Atto 3', {}, [
    [1, 'Dynamic', 2024, null, {battery: 49.92, range: 410}],
    [2, 'Premium', 2024, null, {battery: 60.48, range: 480}],
  ]),
  electric(2103, 'BYD', 'Seal', {drivetrain: 'RWD'}, [
    [1, 'Advanced', 2024],
    [2, 'Performance', 2024, null, {drivetrain: 'AWD'}],
  ]),
  electric(2201, 'Wuling', 'Mini EV', {seats: 4, drivetrain: 'RWD'}, [
    [1, '120 km', 2023, null, {range: 120}],
    [2, '170 km', 2023, null, {range: 170}],
  ]),
  electric(2301, 'Hyundai', 'Ioniq 5', {drivetrain: 'RWD'}, [[1, '', 2023]]),
]
