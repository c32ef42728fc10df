import type {Translate} from '@/i18n'
import {fuelName} from '../vehicles/fuelName'

/** The name of a fuel on sale, its word for petrol or diesel in the reader's language: "Diesel DO 0,05S". */
export const soldAs = (name: string, t: Translate): string =>
  name.replace(/^(?:Xăng|Dầu)(?= )/, word => fuelName(word, t))
