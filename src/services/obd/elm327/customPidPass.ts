import {msSince} from '@/platform/clock'
import type {Adapter, CommandChannel} from '../adapter'
import {
  answerBytesOf,
  buildCustomPidCommand,
  type CustomPidDefinition,
  decodeCustomPidValue,
  isReadRequest,
} from '../customPids/definitions'
import {keepProtocol} from './askCar'
import {askUnit, selectUnit} from './controlUnit'
import {extractLongPayload, isAdapterError, isNoData} from './replyText'
import type {Setup} from './setup'
import type {ElmState} from './state'
import type {ValueReaders} from './values'

type CustomPidOutcome =
  'ok' | 'no_data' | 'elm_error' | 'no_payload' | 'decode_null' | 'timeout_or_error'

export type CustomPidReading = {id: string; value: number | null; outcome: CustomPidOutcome}

const isAnswer = ({outcome}: CustomPidReading): boolean =>
  outcome === 'ok' || outcome === 'no_payload' || outcome === 'decode_null'

const FAILURES_TO_GIVE_UP = 3
const PASS_BUDGET_MS = 5000
const HEADER_TIMEOUT_MS = 1000
const HEADER = /^[0-9A-F]{3,4}$/i

/** The readings of the request at which the link was lost, which may take it down each time. */
function lostWithLink(
  definitions: readonly CustomPidDefinition[],
  readings: readonly CustomPidReading[],
): CustomPidReading[] {
  const requests = new Map(definitions.map(one => [one.id, buildCustomPidCommand(one)]))
  const first = readings.find(({outcome}) => outcome === 'timeout_or_error')
  return readings.filter(({id}) => first && requests.get(id) === requests.get(first.id))
}

export function createCustomPidPass(
  adapter: Adapter,
  state: ElmState,
  {restoreHeaderOnce, reinitializeElm327AfterReconnect}: Setup,
  {readRpm, readSpeed}: ValueReaders,
) {
  function decode(definition: CustomPidDefinition, reply: string | null): CustomPidReading {
    const {id, mode, pid} = definition
    const failed = (outcome: CustomPidOutcome) => ({id, value: null, outcome})
    if (reply === null) return failed('timeout_or_error')
    try {
      if (isNoData(reply)) return failed('no_data')
      if (isAdapterError(reply) || reply.includes('?')) return failed('elm_error')
      const payload = extractLongPayload(reply, mode, pid)
      if (payload === null) return failed('no_payload')
      const value = decodeCustomPidValue(definition, payload)
      return value === null ? failed('decode_null') : {id, value, outcome: 'ok'}
    } catch {
      return failed('timeout_or_error')
    }
  }

  function countFailures({id, outcome}: CustomPidReading, failures: Map<string, number>): void {
    // A car that is only waking up may answer with zeros, and later with the value.
    if (outcome === 'ok' || outcome === 'decode_null') failures.delete(id)
    else failures.set(id, (failures.get(id) ?? 0) + 1)
  }

  function groupByHeader(
    definitions: readonly CustomPidDefinition[],
  ): Map<string, CustomPidDefinition[]> {
    const groups = new Map<string, CustomPidDefinition[]>()
    for (const definition of definitions) {
      const givenUp = (state.customPidFailures.get(definition.id) ?? 0) >= FAILURES_TO_GIVE_UP
      if (givenUp || !HEADER.test(definition.ecuHeader) || !isReadRequest(definition)) continue
      const header = definition.ecuHeader.toUpperCase()
      const group = groups.get(header)
      if (group) group.push(definition)
      else groups.set(header, [definition])
    }
    return groups
  }

  /** The header must not outlive the group, or nobody else would get an answer. */
  async function readGroup(
    channel: CommandChannel,
    header: string,
    group: readonly CustomPidDefinition[],
    isLate: () => boolean,
  ): Promise<CustomPidReading[]> {
    const readings: CustomPidReading[] = []
    /** One long answer may hold many of the values. */
    const replies = new Map<string, string | null>()
    // The tester's address completes a 29-bit header.
    const fullHeader = header.length === 4 ? `${header}F1` : header
    try {
      await selectUnit(channel, state, fullHeader, HEADER_TIMEOUT_MS).catch(() => {})
      for (const definition of group) {
        if (isLate()) break
        const request = buildCustomPidCommand(definition)
        if (!replies.has(request)) {
          const inAnswer = group.filter(other => buildCustomPidCommand(other) === request)
          const question = {isPoll: true, dataBytes: answerBytesOf(inAnswer)}
          replies.set(request, await askUnit(channel, state, request, question))
        }
        readings.push(decode(definition, replies.get(request) ?? null))
      }
      return readings
    } finally {
      await restoreHeaderOnce(channel)
    }
  }

  /** One pass over a vehicle's own values, control unit by control unit. */
  async function readCustomPidsOnce(
    definitions: readonly CustomPidDefinition[],
  ): Promise<CustomPidReading[]> {
    const groups = groupByHeader(definitions)
    if (groups.size === 0 || state.off) return []
    // The protocol of a car that was off when the adapter was set up is found only now.
    if (state.protocol === '0' && !(await keepProtocol(adapter, state))) return []
    // The headers are CAN addresses; on an older line they would only silence the car.
    if (/[1-5]/.test(state.protocol)) return []
    // Kept here, since another car that takes over meanwhile begins a new map.
    const failures = state.customPidFailures
    const readings: CustomPidReading[] = []
    const start = Date.now()
    const isLate = () => msSince(start) > PASS_BUDGET_MS

    for (const [header, group] of groups) {
      if (isLate() || !adapter.isConnected()) break
      const read = adapter.exclusive(channel => readGroup(channel, header, group, isLate))
      readings.push(...(await read.catch(() => [])))
    }
    const rpm = await readRpm(adapter)
    const hasAnswered = !state.off && adapter.isConnected() && readings.some(isAnswer)
    // An electric car has no engine speed.
    const isCarAwake = rpm !== null || hasAnswered || (await readSpeed(adapter)) !== null
    // The silence of a car that is off says nothing about its values.
    const telling = isCarAwake ? readings : state.off ? [] : lostWithLink(definitions, readings)
    for (const reading of telling) countFailures(reading, failures)
    // Another unit's header or protocol may have stuck, which would silence all other readings.
    if (rpm === null) await reinitializeElm327AfterReconnect().catch(() => {})
    return readings
  }

  return {readCustomPidsOnce}
}
