import type {CommandChannel} from '../adapter'
import {ENGINE_ADDRESSING, unitAddressing} from './addressing'
import type {ElmState} from './state'

export const BASIC_SETTINGS = ['ATE0', 'ATL0', 'ATH0', 'ATS0']
export const TIMING_SETTINGS = ['ATST40', 'ATAT1']
/** Puts every setting back, so that all others must follow. */
export const DEFAULTS = 'ATD'
const INTERRUPTED = /STOPPED|ELM327|LV RESET/i
const TRIES = 3

/**
 * Sends settings in one go, and again when the adapter was busy, took one of them only as a reason
 * to stop, or began anew. "?" is no failure: cheap adapters lack some.
 */
export async function configure(
  channel: CommandChannel,
  commands: readonly string[],
  timeoutMs?: number,
): Promise<string[]> {
  let replies: string[] = []
  for (let tries = 0; tries < TRIES; tries++) {
    replies = await channel.sendCommandBatch(commands, timeoutMs)
    if (!replies.some(reply => INTERRUPTED.test(reply))) break
  }
  return replies
}

/** All that an adapter must be told after a reset, but for a visit to one control unit. */
export const usualSettings = ({protocol, addressing}: ElmState): string[] => [
  ...BASIC_SETTINGS,
  ...TIMING_SETTINGS,
  `ATSP${protocol}`,
  ...(addressing.usual === 'engine' ? ENGINE_ADDRESSING : []),
]

/** All that it must be told to be as it was. */
export function settingsOf(state: ElmState): string[] {
  const {pointedAt} = state.addressing
  return [
    ...usualSettings(state),
    ...(typeof pointedAt === 'string' ? [] : unitAddressing(pointedAt)),
  ]
}
