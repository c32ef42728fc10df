import {createStore} from 'zustand/vanilla'
import type {Nfc} from '../nfc/types'
import type {Operations} from './operations'

const HELD_AFTER_MS = 800

type Settings = {
  state: 'on' | 'off' | 'missing'
  /** The link on the tag in the car; null while it is blank. */
  tag: string | null
}

/** NFC with a tag that is held to the phone by itself as soon as the app waits for one. */
export function createNfc(operations: Operations) {
  const settings = createStore<Settings>(() => ({state: 'on', tag: null}))
  let giveUp: (() => void) | null = null

  return {
    supported: () =>
      operations.run('nfc.supported', [], () => settings.getState().state !== 'missing'),
    enabled: () => operations.run('nfc.enabled', [], () => settings.getState().state === 'on'),

    writeUri: url =>
      operations.run('nfc.writeUri', [url], async () => {
        await new Promise<void>((resolve, reject) => {
          const timer = setTimeout(resolve, HELD_AFTER_MS)
          giveUp = () => {
            clearTimeout(timer)
            reject(new Error('The request was cancelled'))
          }
        })
        settings.setState({tag: url})
      }),

    cancel: () => operations.run('nfc.cancel', [], () => giveUp?.()),

    settings,
    setState: (state: Settings['state']) => settings.setState({state}),
  } satisfies Nfc & Record<string, unknown>
}
