import {translate} from '@/i18n'
import type {ToolRegistry} from './registry'
import type {SafetyPolicy} from './safetyPolicy'
import {
  type AgentTool,
  type AgentToolCall,
  type AgentToolContext,
  type AgentToolResult,
  type ToolInput,
  type ToolOutcome,
  unavailable,
} from './types'

/** True when the user has approved what the summary says. */
export type ConfirmAction = (toolName: string, summary: string) => Promise<boolean>

/** The one way to a tool. Whatever happens is an outcome that the model can read. */
export class ToolExecutor {
  constructor(
    private readonly registry: ToolRegistry,
    private readonly safetyPolicy: SafetyPolicy,
    private readonly confirmAction: ConfirmAction = async () => false,
  ) {}

  async execute(call: AgentToolCall, context: AgentToolContext): Promise<AgentToolResult> {
    const {outcome, ...more} = await this.run(call, context)
    return {toolUseId: call.id, content: JSON.stringify(outcome), ...more}
  }

  private async run({name, input}: AgentToolCall, context: AgentToolContext): Promise<Ran> {
    const blocked = this.refusal(name)
    if (blocked) return blocked
    const tool = this.registry.get(name)
    if (!tool) return {outcome: unavailable('unknown_tool'), isError: true}
    try {
      return tool.requiresConfirmation
        ? await this.runApproved(tool, input, context)
        : {outcome: await this.registry.execute(name, input, context)}
    } catch {
      return {outcome: unavailable('tool_execution_error'), isError: true}
    }
  }

  private async runApproved(
    tool: AgentTool,
    input: ToolInput,
    context: AgentToolContext,
  ): Promise<Ran> {
    const {name} = tool
    const prepared = (await tool.prepare?.(input, context)) ?? {record: input}
    if ('refused' in prepared) return {outcome: prepared.refused}
    const {record, doubt} = prepared
    const summary =
      tool.confirmationSummary?.(record, context) ??
      translate('kivo.write.confirm_other', {tool: name})
    if (!(await this.confirmAction(name, doubt ? `${summary}\n\n${doubt}` : summary)))
      return {outcome: {status: 'cancelled', reason: 'user_declined'}}
    // The answer may have taken minutes, and the car may be moving by now.
    const blocked = this.refusal(name)
    if (blocked) return {...blocked, approved: {record: summary, became: 'unsaved'}}
    const outcome = await this.registry.execute(name, record, context)
    const unsaved = outcome.reason === 'save_failed' ? 'unconfirmed' : 'unsaved'
    const became = outcome.status === 'ok' ? 'saved' : unsaved
    return {outcome, approved: {record: summary, became}}
  }

  private refusal(name: string): Ran | undefined {
    const verdict = this.safetyPolicy.canUseTool(name)
    if (verdict.allowed) return undefined
    return {outcome: {status: 'blocked', reason: verdict.reason}, isError: true}
  }
}

type Ran = {outcome: ToolOutcome} & Pick<AgentToolResult, 'isError' | 'approved'>
