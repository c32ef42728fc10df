import {soonInFront} from '../backgroundTasks/soonInFront'
import type {BackgroundTasks} from '../backgroundTasks/types'
import {pause} from '../pause'
import type {SimulatedApp} from './app'
import type {Drive} from './drive'
import type {SimulatedLocation} from './location'
import type {Operations} from './operations'
import type {SimulatedPermissions} from './permissions'
import {browserTexts} from './stores'

type LocationHandler = Parameters<BackgroundTasks['defineLocationTask']>[1]

type Parts = {
  operations: Operations
  app: SimulatedApp
  permissions: SimulatedPermissions
  drive: Drive
  location: SimulatedLocation
}

/** Where running location tasks are stored with their intervals: Android restores them after a restart. */
const REMEMBERED = 'phone:locationTasks'
const FASTEST = 60

export function createBackgroundTasks({operations, app, permissions, drive, location}: Parts) {
  const locationTasks = new Map<string, LocationHandler>()
  const periodicTasks = new Map<string, () => Promise<void>>()
  const registered = new Set<string>()
  const running = new Set<string>()
  const intervals = new Map<string, {everyMs: number; timer: ReturnType<typeof setInterval>}>()
  let isCatchingUp = false

  async function deliver(name: string, agoMs = 0): Promise<void> {
    const handler = locationTasks.get(name)
    // Android ends a restored task that the app no longer defines.
    if (!handler) return stop(name)
    const fix = location.measure(agoMs)
    if (fix) await handler([fix]).catch(error => console.error(`Task ${name} failed`, error))
  }

  function start(name: string, everyMs: number): void {
    stop(name)
    const timer = setInterval(() => {
      if (!isCatchingUp) deliver(name)
    }, everyMs)
    intervals.set(name, {everyMs, timer})
    running.add(name)
    remember()
  }

  function stop(name: string): void {
    clearInterval(intervals.get(name)?.timer)
    intervals.delete(name)
    running.delete(name)
    remember()
  }

  function remember(): void {
    const tasks = [...intervals].map(([name, {everyMs}]) => [name, everyMs])
    browserTexts().setItem(REMEMBERED, JSON.stringify(tasks))
  }

  const remembered: [string, number][] = JSON.parse(browserTexts().getItem(REMEMBERED) ?? '[]')
  for (const [name, everyMs] of remembered) start(name, everyMs)

  return {
    defineLocationTask: (name, handler) => void locationTasks.set(name, handler),
    startLocation: (name, updates) =>
      operations.run('backgroundTasks.startLocation', [name, updates], async () => {
        await soonInFront(app)
        if (app.state() !== 'active') throw new Error('The app is not in front')
        if (!permissions.isGranted('location')) throw new Error('The app may not use the location')
        start(name, updates.everyMs)
      }),
    stopLocation: name => operations.run('backgroundTasks.stopLocation', [name], () => stop(name)),
    isRunning: name => operations.run('backgroundTasks.isRunning', [name], () => running.has(name)),

    definePeriodicTask: (name, run) => void periodicTasks.set(name, run),
    registerPeriodic: (name, minMinutes) =>
      operations.run('backgroundTasks.registerPeriodic', [name, minMinutes], () => {
        if (!periodicTasks.has(name)) throw new Error(`There is no task ${name}`)
        registered.add(name)
      }),

    /** The names of the location tasks that are running. */
    running,

    /**
     * Drives on for so many seconds, and delivers their positions up to `pace` times faster. Their times lie in
     * the past, so that the last one is of now.
     */
    async driveOn(seconds: number, pace = FASTEST): Promise<void> {
      const saved = 1 - 1 / Math.min(pace, FASTEST)
      drive.setPace(1)
      drive.restart(drive.state().seconds + seconds * saved)
      isCatchingUp = true
      const follow = async (name: string, everyMs: number) => {
        for (let left = seconds * 1000; left >= 0 && intervals.has(name); left -= everyMs) {
          await deliver(name, left * saved)
          await pause(everyMs * (1 - saved))
        }
      }
      await Promise.all([...intervals].map(([name, {everyMs}]) => follow(name, everyMs)))
      isCatchingUp = false
    },

    /** Ends the process. With `stillRunning` its location tasks go on after the next start. */
    kill({stillRunning}: {stillRunning: boolean}): void {
      for (const {timer} of intervals.values()) clearInterval(timer)
      if (stillRunning) return
      intervals.clear()
      running.clear()
      remember()
    },

    /** Runs the periodic tasks, as Android does now and then. Gives the names of those that failed. */
    async runPeriodic(): Promise<string[]> {
      const failed: string[] = []
      for (const name of registered)
        await periodicTasks
          .get(name)?.()
          .catch(() => void failed.push(name))
      return failed
    },
  } satisfies BackgroundTasks & Record<string, unknown>
}
