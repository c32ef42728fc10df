import type {CommandChannel} from '../adapter'
import {MAKERS_CHOICE, show, showOnly, unitAddressing, usualAnswerFrom} from './addressing'
import {askCar, type Question} from './askCar'
import {answerMarker, hexLines, isNoData, replyLines} from './replyText'
import {configure} from './settings'
import type {ControlUnit, ElmState} from './state'

const SEARCH_TIMEOUT_MS = 2000
/**
 * Without the usual filter the adapter also shows what control units tell each other, and would
 * listen for ever.
 */
const LISTEN_MS = 700

/** Control units whose answering address the law sets. */
const isLawful = (header: string): boolean => header.length > 3 || /^7E[0-7]$/.test(header)

/** Points the adapter at one control unit, until it is pointed back. */
export async function selectUnit(
  channel: CommandChannel,
  state: ElmState,
  header: string,
  timeoutMs?: number,
): Promise<void> {
  const unit = {header, answersFrom: state.answersFrom.get(header) ?? usualAnswerFrom(header)}
  state.addressing.pointedAt = unit
  await configure(channel, unitAddressing(unit), timeoutMs)
}

/** Asks the selected control unit, and looks for its answer elsewhere when it seems silent. */
export async function askUnit(
  channel: CommandChannel,
  state: ElmState,
  request: string,
  question: Question,
): Promise<string | null> {
  const reply = await askCar(channel, state, request, question)
  const {pointedAt: unit} = state.addressing
  if (reply === null || typeof unit === 'string' || state.answersFrom.has(unit.header)) return reply
  if (hexLines(reply).length > 0) state.answersFrom.set(unit.header, unit.answersFrom)
  if (!isNoData(reply) || isLawful(unit.header)) return reply
  const answersFrom = await findAnswer(channel, unit, request).catch(() => null)
  if (answersFrom === null) return reply
  state.answersFrom.set(unit.header, answersFrom)
  state.addressing.pointedAt = {...unit, answersFrom}
  return askCar(channel, state, request, question)
}

/** The address from which a request is answered; from then on only that one is shown. */
async function findAnswer(
  channel: CommandChannel,
  unit: ControlUnit,
  request: string,
): Promise<string | null> {
  await configure(channel, [...show(MAKERS_CHOICE), 'ATH1'])
  const reply = await channel.sendCommand(request, SEARCH_TIMEOUT_MS, LISTEN_MS).catch(() => '')
  const service = request.slice(0, 2)
  const answer = `${answerMarker(service, request.slice(2))}|7F${service}`
  // The length stands between the address and the answer.
  const pattern = new RegExp(`^([67]..)(?:0.|1...)(?:${answer})`)
  const found = replyLines(reply).flatMap(line => pattern.exec(line)?.[1] ?? [])[0] ?? null
  await configure(channel, ['ATH0', ...showOnly(found ?? unit.answersFrom)])
  return found
}
