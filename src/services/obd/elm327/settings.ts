import type {CommandChannel} from '../adapter'
import {type ElmState, usesLongHeaders} from './state'

export const BASIC_SETTINGS = ['ATE0', 'ATL0', 'ATH0', 'ATS0']
export const TIMING_SETTINGS = ['ATST40', 'ATAT1']
/** Puts every setting back, so that all others must follow. */
export const DEFAULTS = 'ATD'
export const ENGINE_ADDRESSING = ['ATSH7E0', 'ATCRA7E8', 'ATFCSH7E0']

/**
 * The answers that the adapter shows. By itself it knows only those of the control units that deal
 * with emissions; a maker's other units answer from addresses of the maker's choice.
 */
const SHOWN = {
  short: {everyone: ['ATCF600', 'ATCM600'], emissions: ['ATCF7E8', 'ATCM7F8']},
  long: {
    everyone: ['ATCF1800F100', 'ATCM1F00FF00'],
    emissions: ['ATCF18DAF100', 'ATCM1FFFFF00'],
  },
}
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
): Promise<void> {
  for (let tries = 0; tries < TRIES; tries++) {
    const replies = await channel.sendCommandBatch(commands, timeoutMs)
    if (!replies.some(reply => INTERRUPTED.test(reply))) return
  }
}

/** Addresses one control unit alone, hears it wherever it answers from, and lets it go on. */
function foreignAddressing(header: string): string[] {
  const isLong = header.length > 3
  return [
    `ATSH${header}`,
    ...SHOWN[isLong ? 'long' : 'short'].everyone,
    // Where a long answer is asked to go on; the adapter would derive it from the answer's address.
    `ATFCSH${isLong ? '18' : ''}${header}`,
    'ATFCSD300000',
    'ATFCSM1',
  ]
}

/** From one control unit back to those that everyone asks. */
export function usualAddressing({protocol, physicalAddressing}: ElmState): string[] {
  const isLong = usesLongHeaders(protocol)
  return [
    'ATFCSM0',
    ...SHOWN[isLong ? 'long' : 'short'].emissions,
    ...(physicalAddressing ? ENGINE_ADDRESSING : [isLong ? 'ATSHDB33F1' : 'ATSH7DF']),
  ]
}

/** All that an adapter must be told after a reset to be as it was. */
export function settingsOf({protocol, physicalAddressing, foreignHeader}: ElmState): string[] {
  return [
    ...BASIC_SETTINGS,
    ...TIMING_SETTINGS,
    `ATSP${protocol}`,
    ...(physicalAddressing ? ENGINE_ADDRESSING : []),
    ...(foreignHeader === null ? [] : foreignAddressing(foreignHeader)),
  ]
}

export async function selectHeader(
  channel: CommandChannel,
  state: ElmState,
  header: string,
  timeoutMs?: number,
): Promise<void> {
  state.foreignHeader = header
  state.isMisaddressed = true
  await configure(channel, foreignAddressing(header), timeoutMs)
}
