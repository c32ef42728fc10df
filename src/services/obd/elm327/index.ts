import {bleService} from '../bleService'
import {ensureVehicleCustomPidsLoaded} from '../customPids/remoteCatalogue'
import {createElmLayer} from './layer'

export type {VehicleCapability} from './capability'
export type {CustomPidReading} from './customPidPass'
export type {EcuProbeResult} from './headerProbe'
export type {ReadinessMonitor, ReadinessStatus} from './readiness'
export type {Reading} from './reading'
export type {Mode06TestResult} from './replyParsers'
export type {ElmInitResult} from './setup'
export type {ClearDtcResult, DtcCode, FreezeFrame} from './troubleCodes'
export type {ExtendedSnapshot, LiveSnapshot} from './values'

export const elm327 = createElmLayer({
  adapter: bleService,
  loadCustomPids: ensureVehicleCustomPidsLoaded,
})
