import type {ToolSchema} from '@/api/kivo'
import type {AgentTool, AgentToolContext, ToolInput, ToolOutcome} from './types'

/** The tools of Kivo, in the order in which the model is told of them. */
export class ToolRegistry {
  private readonly tools = new Map<string, AgentTool>()

  register(tool: AgentTool): void {
    if (this.has(tool.name))
      throw new Error(`Tool "${tool.name}" đã được đăng ký - tên tool phải duy nhất.`)
    this.tools.set(tool.name, tool)
  }

  has = (name: string): boolean => this.tools.has(name)
  get = (name: string): AgentTool | undefined => this.tools.get(name)
  list = (): AgentTool[] => [...this.tools.values()]

  getSchemas = (): ToolSchema[] =>
    this.list().map(({name, description, inputSchema}) => ({
      name,
      description,
      input_schema: inputSchema,
    }))

  async execute(name: string, input: ToolInput, context: AgentToolContext): Promise<ToolOutcome> {
    const tool = this.get(name)
    if (!tool) throw new Error(`Tool "${name}" không tồn tại trong ToolRegistry.`)
    return tool.execute(input, context)
  }
}
