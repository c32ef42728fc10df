import type {Off} from '../types'

/** Something that is on as long as anybody holds it. */
export function sharedHold(
  switchOn: () => Promise<void>,
  switchOff: () => Promise<void>,
): () => Promise<Off> {
  let holders = 0
  let isOn = false
  let settled = Promise.resolve()

  // One change after the other, or a quick release could overtake the start.
  function adjust(): Promise<void> {
    const change = settled.then(async () => {
      if (holders > 0 === isOn) return
      await (isOn ? switchOff() : switchOn())
      isOn = !isOn
    })
    settled = change.catch(() => {})
    return change
  }

  return async () => {
    let holding = true
    const release = () => {
      if (!holding) return
      holding = false
      holders -= 1
      adjust().catch(() => {})
    }
    holders += 1
    try {
      await adjust()
    } catch (error) {
      release()
      throw error
    }
    return release
  }
}
