import {
  type AgentContentBlock,
  type AgentMessage,
  type ChatAnswer,
  kivoApi,
  type ToolSchema,
} from '@/api/kivo'
import {sentences} from '@/data/sentences'
import {translate} from '@/i18n'
import {dangerIn} from '@/recognition/danger'
import {asksToDrive} from '@/recognition/driveOn'
import {inOneCase} from '@/recognition/phrases'
import {daysApart} from '@/recognition/spokenDays'
import {todayStr} from '@/region/day'
import {groundingSources, ungroundedNumbers} from './grounding'
import {isOrder, matchLocalIntent, normalize, troubleCodeIn} from './intents'
import {buildLocalReply, buildPartReply} from './localReply'
import {reasonOf, warn} from './log'
import {dangerKnown} from './tools/businessTools'
import type {ToolExecutor} from './tools/executor'
import {isKnownCode} from './tools/knowledgeTools'
import type {ToolRegistry} from './tools/registry'
import type {AgentToolContext, Approved} from './tools/types'

export type AgentProgressStage =
  {phase: 'thinking'} | {phase: 'calling_tool'; toolNames: readonly string[]}

/** `requestId` is what a rating refers to. */
export type AgentReply = {text: string; requestId: string; source: 'local' | 'llm'}

/** Why an order isn't saved: Kivo has still to ask, or the user has turned it down. */
export type OpenOrder = 'asked' | 'declined'

export type ChatFn = (
  messages: readonly AgentMessage[],
  tools: readonly ToolSchema[],
) => Promise<{data: ChatAnswer}>

const MAX_ROUNDS = 6

/** Only what was to be saved has such an outcome. */
const NOT_SAVED: Readonly<Record<string, OpenOrder>> = {
  invalid_input: 'asked',
  rejected: 'asked',
  blocked: 'asked',
  cancelled: 'declined',
}

const MOST_WORDS_OF_FOLLOW_UP = 4
const ASKS_FOR_COSTS = /^(?:(?:the|vay) )?(?:tien|chi phi) /
const daysIn = (text: string) => daysApart(text, todayStr()).days

let idsMade = 0
const localId = (): string => `local-${Date.now()}-${idsMade++}`

const OUTCOMES = {
  saved: ['✓', undefined],
  unsaved: ['✗', 'kivo.local.unsaved'],
  unconfirmed: ['?', 'kivo.local.unconfirmed'],
} as const

/**
 * What Kivo says when the model gives no answer that can be shown. What became of each approved record is told in
 * any case: users would have it saved again, or believe that it is.
 */
function withoutModel(
  trouble: 'kivo.local.server_error' | 'kivo.local.loop_error' | 'kivo.local.ungrounded',
  approved: readonly Approved[],
): string {
  const lines = approved.map(({record, became}) => {
    const [mark, state] = OUTCOMES[became]
    return `${mark} ${sentences(record, state && translate(state))}`
  })
  const isAllSaved = approved.length > 0 && approved.every(({became}) => became === 'saved')
  return [...lines, translate(isAllSaved ? 'kivo.local.saved' : trouble)].join('\n')
}

/** Takes one question at a time to its answer, and remembers what was said. */
export class ConversationManager {
  private readonly messages: AgentMessage[] = []

  constructor(
    private readonly registry: ToolRegistry,
    private readonly executor: Pick<ToolExecutor, 'execute'>,
    /** Asked anew for each call, since the vehicle may change. */
    private readonly getContext: () => Promise<AgentToolContext>,
    private readonly chatFn: ChatFn = kivoApi.chat,
    private readonly onProgress: (stage: AgentProgressStage) => void = () => {},
  ) {}

  getMessages = (): readonly AgentMessage[] => this.messages

  /** What the last turn was to save and didn't: what comes next may correct it. */
  openOrder = (): OpenOrder | undefined =>
    this.lastOutcomes()
      .map(status => NOT_SAVED[status])
      .findLast(Boolean)

  /** Nothing came of the last turn, so that its question can be asked again. */
  hasFailed(): boolean {
    const outcomes = this.lastOutcomes()
    const isUnanswered = this.messages.at(-1)?.role === 'user'
    return isUnanswered || (!!outcomes.length && outcomes.every(status => status === 'unavailable'))
  }

  private lastOutcomes(): string[] {
    const start = this.messages.findLastIndex(
      ({role, content}) => role === 'user' && typeof content === 'string',
    )
    return this.messages
      .slice(start)
      .flatMap(({content}) => (typeof content === 'string' ? [] : content))
      .flatMap(block => (block.type === 'tool_result' ? JSON.parse(block.content).status : []))
  }

  /** `keywords` is the question without what isn't about its subject, such as the vehicle's name. */
  async sendMessage(text: string, keywords = text): Promise<AgentReply> {
    return (await this.answerOnPhone(text, keywords)) ?? this.answerFromServer(text)
  }

  /** The question itself waits for the user's answer: the model hears of it then. */
  askBack = (text: string): AgentReply => ({text, requestId: localId(), source: 'local'})

  private async answerOnPhone(text: string, keywords: string): Promise<AgentReply | null> {
    const context = await this.getContext()
    const ask = async (name: string, input = {}) => {
      const id = localId()
      const result = await this.executor.execute({id, name, input}, context)
      return {id, name, input, result, outcome: JSON.parse(result.content)}
    }
    const answerWith = (asked: Awaited<ReturnType<typeof ask>>, answer: string): AgentReply => {
      const {id, name, input, result} = asked
      this.messages.push(
        {role: 'user', content: text},
        {role: 'assistant', content: [{type: 'tool_use', id, name, input}]},
        {role: 'user', content: [resultBlock(result)]},
        {role: 'assistant', content: answer},
      )
      return {text: answer, requestId: id, source: 'local'}
    }

    if (asksToDrive(text) && !isOrder(text) && !dangerIn(inOneCase(text))) {
      // A car that mustn't be driven is no matter of how the model understands the question.
      const issues = await ask('vehicle.getRecentIssues')
      if (issues.outcome.danger)
        return answerWith(issues, buildLocalReply(issues.name, issues.outcome, keywords, context))
    }

    const code = troubleCodeIn(keywords)
    const intent = matchLocalIntent(keywords, !code || (await isKnownCode(code)))
    if (!intent || this.leavesOutDays(keywords)) return null
    const {part} = intent
    const asked = await ask(intent.toolName, intent.toolInput)
    // Without the car, the server still knows what it has said last.
    const health =
      part && asked.outcome.status === 'unavailable' ? await ask('vehicle.getHealthScore') : null
    const ofPart = part && health && buildPartReply(part, health.outcome)
    return ofPart
      ? answerWith(health, ofPart)
      : answerWith(asked, buildLocalReply(asked.name, asked.outcome, keywords, context))
  }

  /** "Tiền bảo dưỡng?" after a question about last year is of that year, which only the model knows. */
  private leavesOutDays(text: string): boolean {
    const before = this.messages.findLast(
      ({role, content}) => role === 'user' && typeof content === 'string',
    )?.content
    const isShort = text.trim().split(/\s+/).length <= MOST_WORDS_OF_FOLLOW_UP
    return (
      isShort &&
      typeof before === 'string' &&
      ASKS_FOR_COSTS.test(normalize(text)) &&
      !daysIn(text).length &&
      daysIn(before).some(({ago}) => ago > 0)
    )
  }

  private async answerFromServer(text: string): Promise<AgentReply> {
    this.messages.push({role: 'user', content: text})
    const tools = this.registry.getSchemas()
    const approved: Approved[] = []
    for (let round = 0; round < MAX_ROUNDS; round++) {
      this.onProgress({phase: 'thinking'})
      const answer = await this.ask(tools)
      if (!answer) {
        const reply = this.brokenOff('kivo.local.server_error', approved)
        // Whoever asks whether to drive on must hear that also without a network.
        const {vehicleId} = await this.getContext()
        const danger = vehicleId ? await dangerKnown(vehicleId) : undefined
        return {...reply, text: sentences(danger, reply.text)}
      }
      this.messages.push({role: 'assistant', content: answer.content})
      if (answer.stop_reason !== 'tool_use') {
        const text = this.checked(answer, approved)
        this.closeRequests()
        return {text, requestId: answer.request_id, source: 'llm'}
      }
      approved.push(...(await this.runTools(answer.content)))
    }
    return this.brokenOff('kivo.local.loop_error', approved)
  }

  private brokenOff(
    trouble: 'kivo.local.server_error' | 'kivo.local.loop_error',
    approved: readonly Approved[],
  ): AgentReply {
    const text = withoutModel(trouble, approved)
    // Else the model would take what it has saved for something that is still to be told.
    if (approved.some(({became}) => became === 'saved'))
      this.messages.push({role: 'assistant', content: text})
    return {text, requestId: localId(), source: 'local'}
  }

  private async ask(tools: readonly ToolSchema[]): Promise<ChatAnswer | null> {
    try {
      const {data} = await this.chatFn(this.messages, tools)
      if (!Array.isArray(data?.content)) throw new Error('an answer without content')
      return data
    } catch (error) {
      warn('Lỗi gọi backend /ai/kivo/chat:', reasonOf(error))
      return null
    }
  }

  /** Says what became of all that the user has approved. */
  private async runTools(content: readonly AgentContentBlock[]): Promise<Approved[]> {
    const calls = callsIn(content)
    this.onProgress({phase: 'calling_tool', toolNames: calls.map(({name}) => name)})
    const results: AgentContentBlock[] = []
    const approved: Approved[] = []
    for (const call of calls) {
      const result = await this.executor.execute(call, await this.getContext())
      results.push(resultBlock(result))
      if (result.approved) approved.push(result.approved)
    }
    this.messages.push({role: 'user', content: results})
    return approved
  }

  /** An answer that broke off may hold tool requests. A service refuses a history that leaves one open. */
  private closeRequests(): void {
    const content = this.messages.at(-1)?.content
    if (!Array.isArray(content)) return
    const outcome = JSON.stringify({status: 'unavailable', reason: 'request_broke_off'})
    const results = callsIn(content).map(({id}) =>
      resultBlock({toolUseId: id, content: outcome, isError: true}),
    )
    if (results.length) this.messages.push({role: 'user', content: results})
  }

  /** The model's answer. If it made up a number, a refusal takes its place, in the history too. */
  private checked({content}: ChatAnswer, approved: readonly Approved[]): string {
    const answer = content
      .flatMap(block => (block.type === 'text' ? [block.text] : []))
      .join('\n')
      .trim()
    const checked = this.applyGroundingValidator(answer, approved)
    if (checked !== answer)
      this.messages[this.messages.length - 1] = {role: 'assistant', content: checked}
    return checked
  }

  getGroundingSources = (): string[] => groundingSources(this.messages)

  applyGroundingValidator(answer: string, approved: readonly Approved[] = []): string {
    const unknown = ungroundedNumbers(answer, this.getGroundingSources())
    if (!unknown.length) return answer
    warn(
      'Grounding validator chặn output chứa số liệu không truy được về tool_result:',
      unknown.join(', '),
    )
    return withoutModel('kivo.local.ungrounded', approved)
  }
}

const callsIn = (content: readonly AgentContentBlock[]) =>
  content.filter(block => block.type === 'tool_use')

const resultBlock = ({
  toolUseId,
  content,
  isError,
}: Awaited<ReturnType<ToolExecutor['execute']>>): AgentContentBlock => ({
  type: 'tool_result',
  tool_use_id: toolUseId,
  content,
  ...(isError && {is_error: true}),
})
