import {simulatedPhone} from '@/platform/simulated/phone'
import {type Answer, ok} from './server'

/** Answers for a list on the server that grows with each posted record. */
export function growing(first: object[], path: {list: string; add: string}) {
  const rows = [...first]
  const answers: Record<string, Answer | ((request: {data?: string}) => Answer)> = {
    [`get ${path.list}`]: () => ok({data: [...rows]}),
    [`post ${path.add}`]: ({data}) => {
      rows.unshift({vehicle_id: 7, ...JSON.parse(data ?? ''), id: rows.length + 1})
      return {status: 201, data: {data: rows[0]}}
    },
  }
  return {rows, answers}
}

/**
 * Saves four times: without a connection, then with one that loses the answer, then again without any,
 * and at last as it should be. `told` waits until the form has said that it failed.
 */
export async function saveThroughLostAnswer(save: () => Promise<void>, told: () => Promise<void>) {
  const {network} = simulatedPhone
  for (const trouble of ['offline', 'lost', 'offline']) {
    network.setReachability(trouble === 'offline' ? 'offline' : 'online')
    if (trouble === 'lost') network.answerNext('lost')
    await save()
    await told()
  }
  network.setReachability('online')
  await save()
}
