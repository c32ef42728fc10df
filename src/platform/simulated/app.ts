import {createStore} from 'zustand/vanilla'
import type {App, AppState, Device} from '../app/types'
import {createListeners} from '../listeners'
import type {Operations} from './operations'
import {browserTexts} from './stores'

const ANDROID_ID = 'phone:androidId'

const device: Device = {
  name: 'Simulated phone',
  release: '15',
  brand: 'Tarquel',
  manufacturer: 'Tarquel',
  model: 'Simulated',
  fingerprint: null,
  apiLevel: 35,
}

export function createApp(operations: Operations) {
  const settings = createStore<{state: AppState; letterSize: number}>(() => ({
    state: 'active',
    letterSize: 1,
  }))
  const crashes = createListeners<{error: unknown; fatal: boolean}>()
  let backListeners: {take: () => boolean}[] = []
  /** Whether the last press of the back key led anywhere. */
  let isTaken = true

  const goBack = () =>
    backListeners
      .slice()
      .reverse()
      .some(({take}) => take())

  const crash = (error: unknown, fatal = true) => crashes.tell({error, fatal})

  if (typeof window !== 'undefined') {
    window.addEventListener('error', event => crash(event.error ?? event.message))
    // On keyup, since an open sheet handles the key earlier and stops it.
    window.addEventListener('keyup', event => {
      if (event.key === 'Escape') isTaken = goBack()
    })
    // Whoever closes or reloads the page leaves the app.
    window.addEventListener('pagehide', () => settings.setState({state: 'background'}))
    window.addEventListener('pageshow', () => settings.setState({state: 'active'}))
  }

  return {
    state: () => settings.getState().state,
    onState: listener =>
      settings.subscribe(({state}, before) => {
        if (state !== before.state) listener(state)
      }),
    onBack(take) {
      const listener = {take}
      backListeners = [...backListeners, listener]
      return () => {
        backListeners = backListeners.filter(other => other !== listener)
      }
    },
    onFatalError(listener) {
      crashes.add(({error, fatal}) => listener(error, fatal))
    },
    device,
    /** Each browser profile has its own id, as if it were another phone. */
    androidId: () =>
      operations.run('app.androidId', [], () => {
        const texts = browserTexts()
        const id = texts.getItem(ANDROID_ID) ?? randomHex(16)
        texts.setItem(ANDROID_ID, id)
        return id
      }),

    settings,
    setState: (state: AppState) => settings.setState({state}),
    /** 1 is the usual text size; Android goes up to 2. */
    setLetterSize: (letterSize: number) => settings.setState({letterSize}),
    /** Whether anything went back. */
    pressBack(): boolean {
      isTaken = true
      document.dispatchEvent(new KeyboardEvent('keyup', {key: 'Escape', bubbles: true}))
      return isTaken
    },
    crash,
  } satisfies App & Record<string, unknown>
}

const randomHex = (digits: number): string =>
  Array.from({length: digits}, () => Math.floor(Math.random() * 16).toString(16)).join('')

export type SimulatedApp = ReturnType<typeof createApp>
