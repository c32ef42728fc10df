import {createApp} from './app'
import {createDrive} from './drive'
import {createGoogle} from './google'
import {createLinks} from './links'
import {createNetwork} from './network'
import {createNotifications} from './notifications'
import {createOperations} from './operations'
import {createPermissions} from './permissions'
import {createStores} from './stores'
import {createSystem} from './system'

const operations = createOperations()
const system = createSystem()
const app = createApp(operations)
const permissions = createPermissions(operations, system, app.device)

/** The phone that stands in for a real one, in a browser and in tests. One object holds every fake. */
export const simulatedPhone = {
  operations,
  system,
  app,
  permissions,
  network: createNetwork(operations),
  links: createLinks({operations, system, app, permissions}),
  notifications: createNotifications(operations, app),
  google: createGoogle(operations, system),
  /** Where the phone and the car are, and how the car does. */
  drive: createDrive(),
  stores: createStores(operations),
}
