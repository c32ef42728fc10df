import {type TextKey, translate} from '@/i18n'
import type {AgentProgressStage} from '@/kivo/conversation'

/** The first that fits one of the tools counts. */
const WORK: readonly [tool: RegExp, text: TextKey][] = [
  [/\.create$/, 'kivo.progress.writing'],
  [/findNearby/, 'kivo.progress.location'],
  [/^vehicle\.|^knowledge\.explainDTC$/, 'kivo.progress.vehicle'],
  [/^/, 'kivo.progress.lookup'],
]

/** What Kivo is doing, in the user's language. */
export function describeProgressStage(stage: AgentProgressStage | null): string {
  if (stage?.phase !== 'calling_tool') return translate('kivo.progress.thinking')
  const work = WORK.find(([tool]) => stage.toolNames.some(name => tool.test(name)))
  return translate(work?.[1] ?? 'kivo.progress.processing')
}
