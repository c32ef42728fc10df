import {createStore} from 'zustand/vanilla'
import type {Display} from '../display/types'
import type {Operations} from './operations'

export function createDisplay(operations: Operations) {
  const settings = createStore(() => ({
    /** Whether the user holds the phone on its side. */
    isHeldOnSide: false,
    /** Whether the app has locked the screen to landscape. */
    isLocked: false,
    /** The tags that keep the screen lit. */
    lit: [] as readonly string[],
  }))
  const light = (tag: string, isOn: boolean) =>
    settings.setState(({lit}) => {
      const others = lit.filter(other => other !== tag)
      return {lit: isOn ? [...others, tag] : others}
    })

  return {
    hideNavigationBar: () => operations.run('display.hideNavigationBar', [], () => {}),
    keepAwake: tag => operations.run('display.keepAwake', [tag], () => light(tag, true)),
    release: tag => operations.run('display.release', [tag], () => light(tag, false)),
    lockLandscape: () =>
      operations.run('display.lockLandscape', [], () => settings.setState({isLocked: true})),
    unlock: () => operations.run('display.unlock', [], () => settings.setState({isLocked: false})),

    settings,
  } satisfies Display & Record<string, unknown>
}
