import type {AgentContentBlock, ChatAnswer} from '@/api/kivo'
import type {AgentToolContext, VehicleIO} from '@/kivo/tools/types'
import {DEFAULT_REGION} from '@/region'
import {SOUND} from '@/services/obd/troubleCodes/carCondition'

/** The live car as Kivo reads it, with a speed that the test can change. */
export function aTalkingCar(speedKmh: number | null = 0) {
  const car = {speedKmh, isConnected: true, isDisposed: false}
  const vehicleIO: VehicleIO = {
    isConnected: () => car.isConnected,
    getActiveVehicleId: () => null,
    getSnapshot: () => ({
      rpm: 900,
      speedKmh: car.speedKmh,
      coolantTempC: 88,
      fuelLevelPct: null,
      controlModuleVoltage: 14.1,
      chargePct: null,
      timestamp: Date.now(),
    }),
    readCondition: async () => SOUND,
    readReadinessStatus: async () => null,
    dispose: () => {
      car.isDisposed = true
    },
  }
  return {car, vehicleIO}
}

export const says = (text: string): ChatAnswer => ({
  stop_reason: 'end_turn',
  content: [{type: 'text', text}],
  request_id: 'r1',
})

export const callsFor = (...calls: [name: string, input?: object][]): ChatAnswer => ({
  stop_reason: 'tool_use',
  content: calls.map(
    ([name, input = {}], index): AgentContentBlock => ({
      type: 'tool_use',
      id: `t${index}`,
      name,
      input: {...input},
    }),
  ),
  request_id: 'r0',
})

export const about = (vehicleId: number | null, region = DEFAULT_REGION): AgentToolContext => ({
  vehicleId,
  region,
})
