import {oneByOne} from '../oneByOne'
import type {Off} from '../types'

/** Switches something on for its first holder, and off after its last. */
export function sharedHold(
  switchOn: () => Promise<void>,
  switchOff: () => Promise<void>,
): () => Promise<Off> {
  let holders = 0
  let isOn = false
  const next = oneByOne()

  // One by one, or a quick release could overtake the start.
  const adjust = () =>
    next(async () => {
      if (holders > 0 === isOn) return
      await (isOn ? switchOff() : switchOn())
      isOn = !isOn
    })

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
