import {setImmediate} from 'node:timers'
import type {kv} from '@/platform/stores'
import type {Random} from '../backend/random'

/** Something the app waits for. When the app is killed, the phone or the server may still finish it. */
type Wait = {name: string; answer(): void; finishAlone(): void}

/** Answers the app only when the test says so, which can thus kill the app between any two awaits. */
export class MortalPhone {
  readonly trace: string[] = []
  readonly disk = new Map<string, string>()
  /** The store has refused something since the list was last written, whose newest records may be lost. */
  behind = false
  refusals = 0
  healthy = false
  private waits: Wait[] = []

  constructor(
    private readonly random: Random,
    private readonly listKey: string,
  ) {}

  wait<Value>(name: string, act: () => Value, finishAlone: () => void = () => {}): Promise<Value> {
    return new Promise((resolve, reject) => {
      const answer = () => {
        try {
          resolve(act())
        } catch (error) {
          reject(error)
        }
      }
      this.waits.push({name, answer, finishAlone})
    })
  }

  readonly store: typeof kv = {
    get: key => this.wait(`read ${key}`, () => this.reach(key, () => this.disk.get(key) ?? null)),
    set: (key, text) => {
      const write = () => {
        this.disk.set(key, text)
        if (key === this.listKey) this.behind = false
      }
      return this.wait(`write ${key}`, () => this.reach(key, write), write)
    },
    remove: key => {
      const remove = () => void this.disk.delete(key)
      return this.wait(`remove ${key}`, () => this.reach(key, remove), remove)
    },
    keys: () => this.wait('read keys', () => this.reach('', () => [...this.disk.keys()])),
    setAtOnce: (key, text) => void this.disk.set(key, text),
  }

  private reach<Value>(key: string, act: () => Value): Value {
    if (this.healthy || this.random.chance(0.93)) return act()
    this.trace.push('  refused')
    this.refusals += 1
    if (key.startsWith(this.listKey)) this.behind = true
    throw new Error('The store is busy')
  }

  /** Answers one of the waits; false when there is none. */
  answerOne(): boolean {
    const [next] = this.waits.splice(this.random.whole(0, this.waits.length - 1), 1)
    if (!next) return false
    this.trace.push(next.name)
    next.answer()
    return true
  }

  /** Lets the app run until it waits for nothing any more. */
  async settle(): Promise<void> {
    do await untilAppWaits()
    while (this.answerOne())
  }

  kill(): void {
    for (const {finishAlone} of this.waits) if (this.random.chance(0.5)) finishAlone()
    this.waits = []
  }
}

export const untilAppWaits = () => new Promise(resolve => setImmediate(resolve))
