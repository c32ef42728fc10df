import {useState} from 'react'
import {answer, ask, type Question} from '@/platform/dialogs'
import {pause} from '@/platform/pause'
import type {Off} from '@/platform/types'
import {useLiveValues} from './obd/session/liveValues'

/** A phone that lies still measures some speed, too. */
const WALKING_KMH = 5

export const isWalkingPace = (speedKmh: number): boolean => speedKmh < WALKING_KMH

/** In km/h; null while nobody tells it. */
type Speed = {get(): number | null; subscribe(changed: () => void): Off}

const toldBy = ({fast, regular}: ReturnType<typeof useLiveValues.getState>): number | null =>
  fast?.speedKmh ?? regular?.speedKmh ?? null

const ofLinkedCar: Speed = {
  get: () => toldBy(useLiveValues.getState()),
  subscribe: useLiveValues.subscribe,
}

/** Runs at once if somebody drives already, or when they begin to. */
export function onceDriving(run: () => void, speed = ofLinkedCar): Off {
  let off: Off = () => {}
  const look = () => {
    if (isWalkingPace(speed.get() ?? 0)) return
    off()
    run()
  }
  off = speed.subscribe(look)
  look()
  return off
}

const TELLS_WITHIN_MS = 3000
const LOOK_EVERY_MS = 250

/** Whether a car that has just been linked is driven. One that tells no speed by then is switched off. */
export async function isDriven(): Promise<boolean> {
  for (let left = TELLS_WITHIN_MS; left > 0; left -= LOOK_EVERY_MS) {
    const speedKmh = ofLinkedCar.get()
    if (speedKmh !== null) return !isWalkingPace(speedKmh)
    await pause(LOOK_EVERY_MS)
  }
  return false
}

/** Null while the linked car tells no speed. */
const useIsDriven = (): boolean | null =>
  useLiveValues(live => {
    const speedKmh = toldBy(live)
    return speedKmh === null ? null : !isWalkingPace(speedKmh)
  })

/** Whether the linked car is known to stand. While it tells no speed, somebody may drive. */
export const useCarStands = (): boolean => useIsDriven() === false

/** Whether the linked car was driven when it last told its speed: its link may break off on the way. */
export function useWasDriven(): boolean {
  const isDrivenNow = useIsDriven()
  const [wasDriven, setDriven] = useState(isDrivenNow ?? false)
  if (isDrivenNow !== null && isDrivenNow !== wasDriven) setDriven(isDrivenNow)
  return wasDriven
}

/** Asks what nobody has to answer now. When the car drives off, the question is dismissed. */
export function askParked(question: Question, speed?: Speed): void {
  ask(question)
  onceDriving(() => answer(question), speed)
}

/**
 * Asks whoever has tapped for the question. It goes too when the car drives off, but a passenger may still
 * open it on the way.
 */
export function askOnTap(question: Question, speed = ofLinkedCar): void {
  if (isWalkingPace(speed.get() ?? 0)) askParked(question, speed)
  else ask(question)
}
