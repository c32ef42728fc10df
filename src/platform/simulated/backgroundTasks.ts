import type {BackgroundTasks} from '../backgroundTasks/types'
import type {Operations} from './operations'

export function createBackgroundTasks(operations: Operations) {
  const running = new Set<string>()
  return {
    isRunning: name => operations.run('backgroundTasks.isRunning', [name], () => running.has(name)),
    /** The names of those that get positions. */
    running,
  } satisfies BackgroundTasks & Record<string, unknown>
}
