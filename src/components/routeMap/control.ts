import {createStore} from 'zustand/vanilla'
import {haptics} from '@/platform/haptics'
import type {WebPage} from '@/platform/webPage/types'
import {REPLAY_SPEEDS} from './types'

type Replay = {
  isPlaying: boolean
  speed: (typeof REPLAY_SPEEDS)[number]
  fraction: number
  totalMs: number
}

type Message = {type?: string; fraction: number; totalMs: number} | null

/**
 * The replay of one map. It may stand on two pages, a small one and one over the whole screen: the newest
 * shows it. What the user has set is kept here, so that a page that loads anew goes on where the last one was.
 */
export function createControl() {
  const replay = createStore<Replay>(() => ({
    isPlaying: false,
    speed: REPLAY_SPEEDS[0],
    fraction: 0,
    totalMs: 0,
  }))
  let pages: WebPage[] = []
  /** Where the page was told to go. Until it reports from there, its reports are out of date. */
  let awaited: number | undefined

  const call: WebPage['call'] = (name, ...values) => pages[pages.length - 1]?.call(name, ...values)

  function seek(fraction: number): void {
    awaited = fraction
    replay.setState({fraction})
    call('__replaySeek', fraction)
  }

  function resume(): void {
    const {fraction, speed, isPlaying} = replay.getState()
    seek(fraction)
    call('__replaySetSpeed', speed)
    if (isPlaying) call('__replayPlay')
  }

  return {
    replay,
    seek,
    resume,

    /** The `ref` of each page. */
    attach(page: WebPage | null) {
      if (!page) return
      call('__replayPause')
      pages = [...pages, page]
      resume()
      return () => {
        pages = pages.filter(other => other !== page)
        resume()
      }
    },

    /** Calls a function of every page. */
    callAll(name: string, ...values: unknown[]): void {
      for (const page of pages) page.call(name, ...values)
    },

    hear(text: string): void {
      const message: Message = JSON.parse(text)
      if (message?.type === 'replayProgress') {
        const {fraction, totalMs} = message
        replay.setState({totalMs})
        if (awaited !== undefined && fraction !== awaited) return
        awaited = undefined
        replay.setState({fraction})
      }
      if (message?.type === 'replayEnded') replay.setState({isPlaying: false})
      if (message?.type === 'driveEventHit') haptics.light().catch(() => {})
    },

    togglePlay(): void {
      const isPlaying = !replay.getState().isPlaying
      replay.setState({isPlaying})
      call(isPlaying ? '__replayPlay' : '__replayPause')
    },

    cycleSpeed(): void {
      const index = REPLAY_SPEEDS.indexOf(replay.getState().speed)
      const speed = REPLAY_SPEEDS[index + 1] ?? REPLAY_SPEEDS[0]
      replay.setState({speed})
      call('__replaySetSpeed', speed)
    },
  }
}

export type Control = ReturnType<typeof createControl>
