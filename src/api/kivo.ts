import {apiClient} from './client/client'

/** A part of a message. Parts of other types may come; they are sent back as they came. */
export type AgentContentBlock =
  | {type: 'text'; text: string}
  | {type: 'tool_use'; id: string; name: string; input: Record<string, unknown>}
  | {type: 'tool_result'; tool_use_id: string; content: string; is_error?: true}

export type AgentMessage = {role: 'user' | 'assistant'; content: string | AgentContentBlock[]}

export type ToolSchema = {
  name: string
  description: string
  input_schema: {type: 'object'; properties: Record<string, unknown>; required?: string[]}
}

/** Anything but "tool_use" ends the turn. */
export type ChatAnswer = {stop_reason: string; content: AgentContentBlock[]; request_id: string}

export type FeedbackRating = 'good' | 'partial' | 'bad'

export const kivoApi = {
  chat: (messages: readonly AgentMessage[], tools: readonly ToolSchema[] = []) =>
    apiClient.post<ChatAnswer>('/ai/kivo/chat', {messages, tools}),
  feedback: (request_id: string, rating: FeedbackRating, note?: string) =>
    apiClient.post('/ai/kivo/feedback', {request_id, rating, note}),
}
