import type {ModelRow} from './catalogue'

/** Cars sold in Vietnam. Only published figures; what isn't sure is left out. */
export const cars: ModelRow[] = [
  {
    id: 104,
    brand: 'Mazda',
    name: 'Mazda3',
    versions: [{id: 1, version: '1.5 Luxury', from: 2019, tank: 51, seats: 5, drivetrain: 'FWD'}],
  },
]
