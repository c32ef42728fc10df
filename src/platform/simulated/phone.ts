import {createApp} from './app'
import {createBackgroundTasks} from './backgroundTasks'
import {createCar} from './car'
import {createCentral} from './car/central'
import {createClassic} from './car/classic'
import {createPhoneClock} from './clock'
import {createDisplay} from './display'
import {createDrive} from './drive'
import {createGoogle} from './google'
import {createLinks} from './links'
import {createLocation} from './location'
import {createNetwork} from './network'
import {createNfc} from './nfc'
import {createNotifications} from './notifications'
import {createOperations} from './operations'
import {createPermissions} from './permissions'
import {createPictures} from './pictures'
import {createPip} from './pip'
import {createRuntime} from './runtime'
import {createScreenReader} from './screenReader'
import {createSpeech} from './speech'
import {createStores} from './stores'
import {createSystem} from './system'

const operations = createOperations()
const system = createSystem()
const app = createApp(operations)
const permissions = createPermissions(operations, system, app.device)

const drive = createDrive()
const car = createCar({drive})
const location = createLocation({operations, system, app, permissions, drive})
const bluetooth = createCentral({operations, system, car, device: app.device})

/** The phone that stands in for a real one, in a browser and in tests. One object holds every fake. */
export const simulatedPhone = {
  operations,
  system,
  clock: createPhoneClock(),
  app,
  permissions,
  network: createNetwork(operations),
  links: createLinks({operations, system, app, permissions}),
  notifications: createNotifications(operations, app, permissions),
  google: createGoogle(operations, system),
  nfc: createNfc(operations),
  /** The running drive and the car on it. */
  drive,
  car,
  bluetooth,
  btPairing: createClassic({
    operations,
    car,
    central: bluetooth,
    isAllowed: permissions.mayUseDevices,
  }),
  display: createDisplay(operations),
  pip: createPip(operations, app),
  runtime: createRuntime(operations),
  backgroundTasks: createBackgroundTasks({operations, app, permissions, drive, location}),
  location,
  pictures: createPictures({operations, system, permissions}),
  speech: createSpeech(operations, system),
  screenReader: createScreenReader(),
  stores: createStores(operations),
}
