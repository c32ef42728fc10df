import type {InternalAxiosRequestConfig} from 'axios'
import {queryClient} from '@/api/queryClient'
import {useQuestions} from '@/platform/dialogs'
import {simulatedPhone} from '@/platform/simulated/phone'

type Answer = {status: number; data?: unknown}
type Server = (request: InternalAxiosRequestConfig) => Answer | Promise<Answer>
type Answers = Record<string, Answer | Server>

export const ok = (data: unknown): Answer => ({status: 200, data})

/** Refused at once, while other failures of a load are tried again a second later. */
export const failed: Answer = {status: 426, data: {}}

/** Stands in for the server of a file's tests, by "method path"; each test starts with the first answers. */
export function answering(first: () => Answers) {
  const server = {answers: {} as Answers, requests: [] as InternalAxiosRequestConfig[]}
  beforeEach(() => {
    queryClient.clear()
    useQuestions.setState({waiting: []})
    server.answers = first()
    server.requests = []
    simulatedPhone.network.setServer(async request => {
      server.requests.push(request)
      const answer = server.answers[`${request.method} ${request.url}`] ?? ok({data: {}})
      return typeof answer === 'function' ? answer(request) : answer
    })
  })
  afterEach(() => queryClient.clear())

  return {
    answer: (more: Answers) => Object.assign(server.answers, more),
    /** What the app asked for, as "method path". */
    asked: (part: string) =>
      server.requests.filter(({method, url}) => `${method} ${url}`.startsWith(part)),
    /** The body of the last request that changes something. */
    sent: () =>
      JSON.parse(server.requests.findLast(({method}) => method !== 'get')?.data ?? 'null'),
  }
}
