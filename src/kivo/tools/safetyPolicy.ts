import type {VehicleIO} from './types'

const DRIVING_BLOCKED_TOOLS: ReadonlySet<string> = new Set(['odometer.create', 'fuel.create'])

type Verdict = {allowed: true} | {allowed: false; reason: 'blocked_while_driving'}

/** Nobody fills in records at the wheel. */
export class SafetyPolicy {
  constructor(private readonly vehicleIO: Pick<VehicleIO, 'getSnapshot'>) {}

  isDriving = (): boolean => (this.vehicleIO.getSnapshot()?.speedKmh ?? 0) > 0

  canUseTool = (name: string): Verdict =>
    DRIVING_BLOCKED_TOOLS.has(name) && this.isDriving()
      ? {allowed: false, reason: 'blocked_while_driving'}
      : {allowed: true}
}
