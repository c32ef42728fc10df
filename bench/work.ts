import type {Page} from 'playwright-core'

type TraceEvent = {
  name: string
  pid: number
  tid: number
  /** The processor time that the task took, in microseconds. */
  tdur?: number
  args?: {name?: string}
}

/** A longer task is seen as a jerk. */
export const LONGEST_TASK_MS = 50

/** The best of so many rounds counts. In the first ones the code is still being compiled. */
const ROUNDS = 3

/**
 * How long each task of a page's main thread took while something was done, in ms of processor time.
 * Other programs on the machine don't make that longer.
 */
async function tasksOf(page: Page, act: () => Promise<unknown>): Promise<number[]> {
  const browser = page.context().browser()
  if (!browser) throw new Error('The page has no browser')
  await browser.startTracing(page, {categories: ['toplevel']})
  await act()
  const {traceEvents} = JSON.parse(String(await browser.stopTracing())) as {
    traceEvents: TraceEvent[]
  }
  const threads = new Set(
    traceEvents
      .filter(({name, args}) => name === 'thread_name' && args?.name === 'CrRendererMain')
      .map(({pid, tid}) => `${pid} ${tid}`),
  )
  return traceEvents
    .filter(({name, pid, tid}) => name.endsWith('RunTask') && threads.has(`${pid} ${tid}`))
    .map(({tdur = 0}) => tdur / 1000)
}

type Work = {
  act(): Promise<unknown>
  /** Goes back to where the next round can begin. */
  undo?(): Promise<unknown>
}

async function leastOf(
  page: Page,
  {act, undo}: Work,
  measure: (tasks: number[]) => number,
): Promise<number> {
  let least = Number.POSITIVE_INFINITY
  for (let round = 0; round < ROUNDS; round++) {
    least = Math.min(least, measure(await tasksOf(page, act)))
    await undo?.()
  }
  return least
}

/** How long the page can't answer a finger while something is done, in ms. */
export const longestTask = (page: Page, work: Work) =>
  leastOf(page, work, tasks => Math.max(...tasks))

/** How much the page works until something is done, in ms. */
export const wholeWork = (page: Page, work: Work) =>
  leastOf(page, work, tasks => tasks.reduce((sum, task) => sum + task, 0))
