import type {CommandChannel} from '../adapter'
import {attempt, type ElmState, isCanProtocol} from './state'

/** The adapter may first look for the car's protocol, or wake an old car's line. */
export const SEARCH_TIMEOUT_MS = 8000
const TIMEOUT_MS = 2000
const SILENCE_MS = 10_000
/** On every line, or on the one old line that the car is known to have. */
const VAIN_SEARCH = /UNABLE TO CONNECT|BUS INIT[^\r]*ERROR/i

/** Sends a request for the car. Null: no answer. */
export async function askCar(
  channel: CommandChannel,
  state: ElmState,
  request: string,
  timeoutMs = TIMEOUT_MS,
): Promise<string | null> {
  const patience = isCanProtocol(state.protocol)
    ? timeoutMs
    : Math.max(timeoutMs, SEARCH_TIMEOUT_MS)
  const reply = await attempt(channel, request, patience)
  if (reply !== null) {
    state.silentUntil = VAIN_SEARCH.test(reply) ? Date.now() + SILENCE_MS : 0
  }
  return reply
}

/**
 * The ignition is off. Each further request would search for five seconds, so that whatever polls
 * the car should pause.
 */
export const isCarOff = (state: ElmState): boolean => Date.now() < state.silentUntil
