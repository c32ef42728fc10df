import type {InternalAxiosRequestConfig} from 'axios'
import {queryClient} from '@/api/cache/queryClient'
import {useQuestions} from '@/platform/dialogs'
import type {Answer, Server} from '@/platform/simulated/network'
import {simulatedPhone} from '@/platform/simulated/phone'

export type {Answer}

type Answers = Record<string, Answer | Promise<Answer> | Server>

export const ok = (data: unknown): Answer => ({status: 200, data})

/** A failure that shows at once. After other ones the app tries again first. */
export const failed: Answer = {status: 426, data: {}}

/** An answer that arrives when the test calls `give`. */
export function late() {
  let give: (answer: Answer) => void = () => {}
  const answer = new Promise<Answer>(resolve => {
    give = resolve
  })
  return {answer, give}
}

/** Answers the requests of a file's tests, by "method path". Each test starts with the `first` answers. */
export function answering(first: () => Answers = () => ({})) {
  const server = {answers: {} as Answers, requests: [] as InternalAxiosRequestConfig[]}
  beforeEach(() => {
    queryClient.clear()
    useQuestions.setState({waiting: []})
    server.answers = first()
    server.requests = []
    simulatedPhone.network.setServer(async request => {
      server.requests.push(request)
      const answer = server.answers[nameOf(request)] ?? ok({data: {}})
      return typeof answer === 'function' ? answer(request) : answer
    })
  })
  afterEach(() => queryClient.clear())

  const changes = () => server.requests.filter(({method}) => method !== 'get')
  return {
    answer: (more: Answers) => Object.assign(server.answers, more),
    /** The requests whose "method path" begins with that. */
    asked: (start: string) => server.requests.filter(request => nameOf(request).startsWith(start)),
    /** The requests that change something, as "method path". */
    changes: () => changes().map(nameOf),
    /** What those requests carried. */
    bodies: () => changes().map(({data}) => data && JSON.parse(data)),
    /** What the last of them carried. */
    sent: () => JSON.parse(changes().at(-1)?.data ?? 'null'),
  }
}

const nameOf = ({method, url}: InternalAxiosRequestConfig) => `${method} ${url}`
