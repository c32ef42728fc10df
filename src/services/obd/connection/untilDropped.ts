import type {BleService} from '../bleService'

/** The link was lost or ended before the work over it was done. */
export class LinkDropped extends Error {}

type Step = <Result>(work: Promise<Result>) => Promise<Result>

/** Runs work whose steps reject as soon as the link drops, and for good: none goes on over the next link. */
export async function untilDropped(
  link: BleService,
  work: (step: Step) => Promise<void>,
): Promise<void> {
  let drop = () => {}
  const dropped = new Promise<never>((_, reject) => {
    drop = () => reject(new LinkDropped())
  })
  dropped.catch(() => {})
  const offs = [link.addReconnectingListener(drop), link.addDisconnectListener(drop)]
  try {
    await work(step => Promise.race([dropped, step]))
  } finally {
    for (const off of offs) off()
  }
}

/** Resolves when a lost link stands again, rejects when it won't. */
export function untilRestored(link: BleService): Promise<void> {
  if (link.isConnected()) return Promise.resolve()
  if (!link.isReconnecting()) return Promise.reject(new LinkDropped())
  return new Promise((resolve, reject) => {
    const offs = [
      link.addReconnectedListener(() => end(resolve)),
      link.addDisconnectListener(() => end(() => reject(new LinkDropped()))),
    ]
    const end = (settle: () => void) => {
      for (const off of offs) off()
      settle()
    }
  })
}
