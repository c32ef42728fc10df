import {makeIdempotencyKey} from '@/api/cache/additionKeys'
import {recordsOwner} from '@/api/client/session'
import type {ObdSessionRecord} from '@/api/obd'
import type {IdlesFast} from '@/data/diagnosticRules'
import {MINUTE_MS} from '@/data/durations'
import {app} from '@/platform/app'
import {clockAt, readStopwatch} from '@/platform/clock'
import {oneByOne} from '@/platform/oneByOne'
import {pause} from '@/platform/pause'
import {useObdSessionStore} from '@/stores/obdSession'
import type {Whose} from '@/sync/obdQueues'
import {type BleService, bleService} from '../bleService'
import {giveObdOdometer} from '../customPids/odometer'
import {type ClearDtcResult, elm327, type FreezeFrame, type VehicleCapability} from '../elm327'
import type {ElmLayer} from '../elm327/layer'
import {messageOf} from '../link/errors'
import type {SessionInfo} from '../link/sessionRecord'
import {type KeepAliveStart, startObdKeepAlive, stopObdKeepAlive} from './keepAlive'
import {clearLiveValues, liveSubscriptions, noCodes, useLiveValues} from './liveValues'
import {createParking, hasRun} from './parking'
import {obdPollingScheduler, type PollingTask} from './pollingScheduler'
import {createPolls} from './polls'
import {checkpoints} from './record/checkpoint'
import {buildSummary} from './record/summary'
import {uploadConnectionIssue, uploadSession} from './record/uploads'
import {createSession, type Session, type SessionPurpose} from './session'
import {obdSessionStateMachine} from './stateMachine'
import {getActiveRules, refreshRulesFromServer} from './warnings/diagnosticRules'

/** Whoever waits for an answer won't wait longer. */
const RESTORED_WITHIN_MS = 20_000
const LOOK_EVERY_MS = 250

type Surroundings = {
  link: BleService
  elm: ElmLayer
  scheduler: typeof obdPollingScheduler
  states: typeof obdSessionStateMachine
}

/**
 * Reads the car for as long as its adapter is linked, judges what it says, and sees to it that the drive
 * reaches the server once. It goes on while a lost link is rebuilt, and ends with the link.
 */
export function createLiveMonitor({link, elm, scheduler, states}: Surroundings) {
  const next = oneByOne()
  /** The drive that is being read, or the last one: its codes can still be looked at. */
  let session: Session | null = null
  let isRunning = false
  let capability: VehicleCapability | null = null
  let supportedPids: Set<string> | null = null
  let followsFuel = false
  let idlesFast: IdlesFast | null = null
  let keepAlive: KeepAliveStart | null = null
  let identify = async (): Promise<boolean> => false
  let isCarKnown = () => true

  const engineStates = {
    engine_off: states.setEngineOff,
    idle: states.setEngineIdle,
    driving: states.setDriving,
  }
  const parking = createParking({isUnderWay, endDrive, beginHere, beginNext})
  const polls = createPolls({
    link,
    elm,
    isUnderWay,
    driveOf: parking.driveOf,
    onPhase: phase => engineStates[phase](),
    supportedPids: () => supportedPids,
    followsFuel: () => followsFuel,
    rules: () => getActiveRules().filter(({not_for}) => !not_for?.some(kind => kind === idlesFast)),
  })

  function isUnderWay(asked: Session): boolean {
    return isRunning && asked === session && link.isConnected()
  }
  const whileLinked = (poll: (session: Session) => Promise<void>) => async () => {
    if (session && isUnderWay(session)) await poll(session)
  }
  /** In the order in which they take their turns. */
  const tasks: readonly PollingTask[] = [
    {id: 'core-medium', tier: 'medium', run: whileLinked(polls.readRegular)},
    {id: 'core-fast', tier: 'fast', run: whileLinked(polls.readFast)},
    {id: 'core-slow', tier: 'slow', run: whileLinked(polls.readSlow)},
    {
      id: 'core-fuel-economy',
      tier: 'fast',
      intervalMs: 1000,
      run: whileLinked(polls.readFuelEconomy),
    },
    {id: 'core-checkpoint', tier: 'slow', intervalMs: MINUTE_MS, run: whileLinked(saveCheckpoint)},
    {
      id: 'core-custom-pid',
      tier: 'slow',
      // Among them is the odometer, which is kept as the vehicle's.
      run: whileLinked(async drive => (isCarKnown() ? polls.readCustomPids(drive) : undefined)),
    },
    {id: 'core-new-codes', tier: 'slow', run: whileLinked(({codes}) => codes.lookForNew())},
    {
      id: 'core-keepalive-guard',
      tier: 'slow',
      intervalMs: 15_000,
      // The phone may take seconds to answer, and the car is read meanwhile.
      run: async () => void guardKeepAlive(),
    },
  ]

  async function guardKeepAlive(): Promise<void> {
    const status = await startObdKeepAlive()
    if (status === keepAlive) return
    keepAlive = status
    link.logDiagnostic('#keepalive', status === 'started' ? 'restarted' : `guard:${status}`)
  }

  /** A lost link is soon made anew, and then it takes a moment until the car is known to be the same. */
  async function isLinked(): Promise<boolean> {
    const until = readStopwatch() + RESTORED_WITHIN_MS
    while (readStopwatch() < until && (link.isConnected() || link.isReconnecting())) {
      if (link.isConnected() && !link.isReconnecting() && isCarKnown()) return true
      await pause(LOOK_EVERY_MS)
    }
    return false
  }

  type Beginning = Pick<Session, 'vehicleId' | 'whose' | 'purpose'>

  function begin(beginning: Beginning, soFar?: Session): Session {
    const isCurrent = () => begun === session && isCarKnown()
    const around = {channel: link, elm, next, isCurrent, isLinked, identify: () => identify()}
    const identity = soFar?.identity ?? newIdentity()
    const begun: Session = createSession({...beginning, identity, ...around}, soFar)
    session = begun
    useLiveValues.setState({codes: noCodes})
    if (soFar) {
      begun.codes.refresh()
      return begun
    }
    clearLiveValues()
    states.clearHistory()
    return begun
  }

  /** The car was the second vehicle's all the time, and so are the drive and what the car has told. */
  function handOver(soFar: Session, beginning: Beginning): void {
    const {vehicleId, startedAt, codes} = soFar
    if (vehicleId) {
      codes.takeBack()
      elm.clearCapability(vehicleId).catch(() => {})
    }
    giveObdOdometer(vehicleId, beginning.vehicleId, clockAt(startedAt))
    begin(beginning, soFar)
    // What the phone has kept of the drive still says whose it seemed to be.
    if (session) saveCheckpoint(session)
  }

  /** What the car has told stays known, but no more is added to the record. */
  function endDrive(drive: Session): void {
    const info = link.getSessionInfo()
    const isDrive = drive.purpose === 'trip' && hasRun(drive)
    if (drive.outcome || !isDrive || !info) return
    drive.outcome = outcomeOf(drive, info)
    saveCheckpoint(drive)
  }

  /** Whoever sits in the car before the start isn't driving yet. */
  function beginHere(drive: Session, at: number): void {
    link.beginSessionAnew()
    drive.startedAt = at
    drive.identity.connectedAt = at
  }

  function beginNext(before: Session): Session {
    const {vehicleId, whose, purpose} = before
    fileDrive(before, link.getSessionInfo())
    link.beginSessionAnew()
    const next = begin({vehicleId, whose, purpose})
    next.statistics.engine.coolant.goOnAfter(before.statistics.engine.coolant)
    return next
  }

  const newIdentity = () => ({
    key: makeIdempotencyKey(),
    connectedAt: link.getSessionInfo()?.startedAt ?? readStopwatch(),
    owner: recordsOwner(),
  })

  /** `vehicleId` 0: a car that is none of the account's. `whose` tells when the user has yet to say so. */
  function start(
    vehicleId: number,
    purpose: SessionPurpose = 'trip',
    whose: Whose | null = vehicleId ? {vehicle_id: vehicleId} : null,
  ): void {
    if (isRunning && session) {
      // Whoever looks at the diagnosis on the way still drives, and the drive counts.
      const kept = session.purpose === 'trip' ? 'trip' : purpose
      const isSame =
        session.vehicleId === vehicleId && session.whose?.unclaimed === whose?.unclaimed
      if (isSame) session.purpose = kept
      else handOver(session, {vehicleId, whose, purpose: kept})
      return
    }
    parking.forget()
    begin({vehicleId, whose, purpose})
    checkpoints.recover()
    refreshRulesFromServer()
    for (const task of tasks) scheduler.register(task)
    scheduler.start()
    isRunning = true
    startObdKeepAlive().then(status => {
      keepAlive = status
      link.logDiagnostic('#keepalive', status)
    })
  }

  function endPolling(): void {
    scheduler.stop()
    for (const {id} of tasks) scheduler.unregister(id)
    supportedPids = null
    isRunning = false
    stopObdKeepAlive()
    clearLiveValues()
  }

  /** The time at rest before the link ends is no part of a drive. */
  const endOf = (drive: Session): number =>
    drive.purpose === 'trip' && hasRun(drive) ? parking.drivenUntil() : readStopwatch()

  const lengthOf = (drive: Session): number =>
    Math.max(0, endOf(drive) - drive.identity.connectedAt)

  function summaryOf(drive: Session) {
    return buildSummary(drive, {
      minutes: lengthOf(drive) / MINUTE_MS,
      endedAt: clockAt(endOf(drive)),
      capability,
      vin: elm.getSessionVin(),
      state: states.getState(),
      history: states.getHistory(),
    })
  }

  async function saveCheckpoint(session: Session): Promise<void> {
    const {whose, identity, outcome} = session
    if (!whose) return checkpoints.remove(identity.key)
    const summary = outcome ? outcome.summary : summaryOf(session)
    if (!summary) return
    const checkpoint = {
      vehicleId: whose.vehicle_id,
      unclaimed: whose.unclaimed,
      deviceName: link.getDeviceName(),
      startedAt: clockAt(identity.connectedAt),
      lastWriteAt: clockAt(endOf(session)),
      summary,
      purpose: purposeOf(session),
      idempotencyKey: identity.key,
    }
    await checkpoints.save(checkpoint, identity.owner)
  }

  function whoseDrive(): Whose | null {
    if (isRunning && session?.whose?.unclaimed) return session.whose
    // Without a vehicle the drive is nobody's, or its vehicle has just been deleted.
    const {vehicleId} = useObdSessionStore.getState()
    return vehicleId === null ? null : {vehicle_id: vehicleId}
  }

  /** A car that was only looked at has made no trip. */
  const purposeOf = (drive: Session): SessionPurpose =>
    hasRun(drive) ? drive.purpose : 'diagnostics'

  const outcomeOf = (drive: Session, {deviceName}: SessionInfo) => ({
    device_name: deviceName,
    connected_at: new Date(clockAt(drive.identity.connectedAt)).toISOString(),
    duration_seconds: Math.round(lengthOf(drive) / 1000),
    summary: summaryOf(drive),
    purpose: purposeOf(drive),
    idempotency_key: drive.identity.key,
  })

  const recordOf = (drive: Session, whose: Whose, info: SessionInfo): ObdSessionRecord & Whose => ({
    ...(drive.outcome ?? outcomeOf(drive, info)),
    ...whose,
  })

  function fileDrive(drive: Session, info: SessionInfo | null): void {
    const whose = whoseDrive()
    const record = info && whose && recordOf(drive, whose, info)
    // A car that has said nothing was only passed by.
    if (record?.summary) uploadSession(record)
    else checkpoints.remove(drive.identity.key)
  }

  link.addDisconnectListener(() => {
    states.setStopped()
    const info = link.consumeSessionInfo()
    if (isRunning && session) fileDrive(session, info)
    else if (session && !whoseDrive()) checkpoints.remove(session.identity.key)
    endPolling()
    states.setDisconnected()
  })

  link.addReconnectedListener(() => {
    elm
      .reinitializeElm327AfterReconnect()
      .catch(error => link.logDiagnostic('#reconnect_init_error', messageOf(error)))
    session?.smoothing.restart()
    // They would outrank the first regular reading, which comes before them.
    useLiveValues.setState({fast: null, fuelEconomy: null})
  })

  const saveNow = () => {
    if (isRunning && session) saveCheckpoint(session)
  }
  // Whoever hears that the car mustn't be driven on soon ends the app too, before a checkpoint is due.
  useLiveValues.subscribe(({seen, codes}, before) => {
    if (seen !== before.seen || codes !== before.codes) saveNow()
  })
  app.onState(saveNow)

  link.addConnectionRecoveryListener(({recovered, attempts}) => {
    const {vehicleId} = useObdSessionStore.getState()
    if (vehicleId === null) return
    uploadConnectionIssue({
      vehicle_id: vehicleId,
      device_name: link.getDeviceName(),
      platform: 'android',
      recovered,
      attempts,
      session_log: [...link.getSessionLog()],
    })
  })

  return {
    ...liveSubscriptions,
    onParked: parking.onParked,
    isParked: parking.isParked,

    /** Another vehicle on the same link takes over the drive so far. */
    start,
    /** Gives the drive up. One that ends with its link is saved by itself. */
    stop(): void {
      if (isRunning && session) checkpoints.remove(session.identity.key)
      endPolling()
    },
    /** Queues the drive as far as it has come; what follows is the next one. */
    async saveSoFar(): Promise<void> {
      const info = link.getSessionInfo()
      if (!isRunning || !session?.whose || !info) return
      const {vehicleId, whose, purpose} = session
      const record = recordOf(session, whose, info)
      if (!record.summary) return
      link.beginSessionAnew()
      begin({vehicleId, whose, purpose})
      await checkpoints.replaceWith(record)
    },
    isRunning: (): boolean => isRunning,
    /**
     * `first` is awaited each time before the car is asked for its codes. While `isKnown` says no, the car may be
     * another one, and what it tells doesn't count.
     */
    identifyBy(first: typeof identify, isKnown: typeof isCarKnown): void {
      identify = first
      isCarKnown = isKnown
    },
    getVehicleId: (): number | null => (isRunning && session ? session.vehicleId : null),

    setSessionCapability(found: VehicleCapability | null): void {
      capability = found
      supportedPids = found && new Set(found.supportedPids)
    },
    /** Only for cars that are known to burn petrol. */
    setFuelProfile(enabled: boolean): void {
      if (followsFuel && !enabled) {
        session?.economy.reset()
        useLiveValues.setState({fuelEconomy: null})
      }
      followsFuel = enabled
    },

    /** Null for a car of which that isn't known. */
    setIdlesFast(kind: IdlesFast | null): void {
      idlesFast = kind
    },

    getSessionState: states.getState,
    getSessionPhase: () => session?.statistics.phase ?? 'engine_off',
    getEngineRunSeconds: () => session?.statistics.engineRunSeconds ?? 0,
    buildSessionSummary: () => session && summaryOf(session),

    getLastConfirmedDtc: () => codesOf(session).confirmed,
    getLastPendingDtc: () => codesOf(session).pending,
    getLastPermanentDtc: () => codesOf(session).permanent,
    getFreezeFrame: (code: string): FreezeFrame | null =>
      session?.codes.freezeFrames().get(code) ?? null,
    /** For whoever can't wait for their turn, which comes every few minutes. Never rejects. */
    readCodes: async (): Promise<void> => session?.codes.refresh(),
    readReadiness: async (): Promise<void> => session?.codes.readReadiness(),
    /** For as long as they may be another car's. */
    hideCodes: (): void => useLiveValues.setState({codes: noCodes}),
    showCodes(): void {
      if (session && useLiveValues.getState().codes === noCodes) session.codes.refresh()
    },
    /** For whoever looks at the maker's own values, which come once in 45 seconds. */
    hastenCustomPids: () => scheduler.hasten('core-custom-pid'),
    clearDtcAndRefresh: (): Promise<ClearDtcResult> =>
      session ? session.codes.clear() : elm.clearDtcCodes(link),

    /** Queues the drive that the end of the app cut short. Never rejects. */
    async recoverPendingCheckpoint(): Promise<void> {
      if (!isRunning) await checkpoints.recover()
    },
    /** The next account must not see it. */
    forgetSession(): void {
      session = null
      elm.setActiveVehicleMakeModel(null, null)
      useLiveValues.setState({codes: noCodes, foundLast: null})
    },
  }
}

const codesOf = (session: Session | null) => session?.codes.lists() ?? noCodes

export const obdLiveMonitor = createLiveMonitor({
  link: bleService,
  elm: elm327,
  scheduler: obdPollingScheduler,
  states: obdSessionStateMachine,
})
