import {setFlagsFromString} from 'node:v8'
import {runInNewContext} from 'node:vm'
import {sessionBegins} from '@/api/client/session'
import {HOUR_MS} from '@/data/durations'
import {driveAt} from '@/platform/simulated/drive'
import {simulatedPhone} from '@/platform/simulated/phone'
import {bleService} from '@/services/obd/bleService'
import {elm327} from '@/services/obd/elm327'
import {createLiveMonitor} from '@/services/obd/session/liveMonitor'
import type {PollingTask} from '@/services/obd/session/pollingScheduler'
import {obdSessionStateMachine} from '@/services/obd/session/stateMachine'
import {type Figure, middle} from './bench'

const HOURS = 10
const EVERY_MS: Record<string, number> = {
  'core-medium': 3000,
  'core-fast': 500,
  'core-slow': 45_000,
  'core-fuel-economy': 1000,
  'core-checkpoint': 60_000,
}
const START = new Date(2026, 2, 2, 9).getTime()

/** A monitor whose car answers at once, so that only its own work takes time. */
function aMonitor() {
  const tasks: PollingTask[] = []
  const car = () => ({...driveAt((Date.now() - START) / 1000), controlModuleVoltage: 14.1})
  const nothing = {fuelLevelPct: 60, timestamp: START}
  let snapshot = {...car(), ...nothing}
  const monitor = createLiveMonitor({
    link: Object.assign(Object.create(bleService), {
      isConnected: () => true,
      getLinkQuality: () => 'good',
    }),
    elm: {
      ...elm327,
      readSnapshot: async () => snapshot,
      readRpm: async () => snapshot.rpm,
      readSpeed: async () => snapshot.speedKmh,
      readThrottle: async () => snapshot.throttlePct,
      readFuelLevel: async () => 60,
      readOilTemp: async () => snapshot.oilTempC,
      readAmbientAirTemp: async () => snapshot.ambientTempC,
      readFuelRate: async () => 4,
      readDtcCodes: async () => ({ok: true, value: [{code: 'P0133', description: null}]}),
      readPendingDtcCodes: async () => ({ok: true, value: []}),
      readPermanentDtcCodes: async () => ({ok: true, value: []}),
    },
    scheduler: {
      register: task => void tasks.push(task),
      unregister: () => {},
      hasten: () => {},
      start: () => {},
      stop: () => {},
      isRunning: () => true,
    },
    states: obdSessionStateMachine,
  })
  const capability = {vehicleId: 1, supportedPids: ['0D', '5E'], vin: null}
  monitor.setSessionCapability({...capability, discoveredAt: new Date(START).toISOString()})
  monitor.setFuelProfile(true)
  obdSessionStateMachine.setConnecting()
  obdSessionStateMachine.setConnected()
  obdSessionStateMachine.setElmReady()
  monitor.start(1)
  return {
    monitor,
    tasks: tasks.filter(({id}) => id in EVERY_MS),
    driveOn() {
      snapshot = {...car(), ...nothing, timestamp: Date.now()}
    },
  }
}

function usedMegabytes(): number {
  simulatedPhone.operations.forgetCalls()
  setFlagsFromString('--expose-gc')
  runInNewContext('gc')()
  return process.memoryUsage().heapUsed / 1e6
}

/** Whether hours of driving leave the phone as quick and as free as the first minutes. */
export default async function liveSession(): Promise<Figure[]> {
  const realNow = Date.now
  let now = START
  Date.now = () => now
  try {
    sessionBegins(1)
    const {monitor, tasks, driveOn} = aMonitor()
    const times: number[] = []
    let afterFirstHour = 0
    for (let step = 0; now < START + HOURS * HOUR_MS; step++) {
      now = START + step * 500
      driveOn()
      for (const {id, run} of tasks) {
        if ((now - START) % Number(EVERY_MS[id])) continue
        const started = performance.now()
        await run()
        if (id === 'core-medium') times.push(performance.now() - started)
      }
      if (now === START + HOUR_MS) afterFirstHour = usedMegabytes()
    }
    const growth = usedMegabytes() - afterFirstHour
    monitor.stop()
    return [
      {name: "a regular reading's bookkeeping", value: middle(times), unit: 'ms', atMost: 1},
      {name: 'memory taken by nine more hours', value: growth, unit: 'MB', atMost: 1},
    ]
  } finally {
    Date.now = realNow
  }
}
