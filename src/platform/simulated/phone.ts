import {createDrive} from './drive'
import {createOperations} from './operations'
import {createStores} from './stores'

const operations = createOperations()

/** The phone that stands in for a real one, in a browser and in tests. One object holds every fake. */
export const simulatedPhone = {
  operations,
  /** Where the phone and the car are, and how the car does. */
  drive: createDrive(),
  stores: createStores(operations),
}
