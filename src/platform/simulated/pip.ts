import {createStore} from 'zustand/vanilla'
import type {Pip} from '../pip/types'
import type {SimulatedApp} from './app'
import type {Operations} from './operations'

export function createPip(operations: Operations, app: SimulatedApp) {
  const settings = createStore(() => ({
    supported: true,
    /** The user has switched small windows off for this app. */
    forbidden: false,
    allowed: false,
    isInPip: false,
    unrestricted: false,
  }))

  /** The app counts as being in the background while it is a small picture. */
  function show(isInPip: boolean): void {
    settings.setState({isInPip})
    app.setState(isInPip ? 'background' : 'active')
  }

  function canShrink(): boolean {
    const {supported, forbidden} = settings.getState()
    return supported && !forbidden
  }

  return {
    setPipParams: () =>
      operations.run('pip.setPipParams', [], () => settings.setState({allowed: true})),
    clearPipParams: () =>
      operations.run('pip.clearPipParams', [], () => settings.setState({allowed: false})),
    isPipSupported: () =>
      operations.run('pip.isPipSupported', [], () => settings.getState().supported),
    enterPipMode: () =>
      operations.run('pip.enterPipMode', [], () => {
        if (!canShrink()) throw new Error('Máy này không mở được cửa sổ nhỏ')
        show(true)
      }),
    isIgnoringBatteryOptimizations: () =>
      operations.run(
        'pip.isIgnoringBatteryOptimizations',
        [],
        () => settings.getState().unrestricted,
      ),
    onPipModeChanged: listener =>
      settings.subscribe(({isInPip}, before) => {
        if (isInPip !== before.isInPip) listener({isInPip})
      }),

    settings,
    /** The user leaves the app, which shrinks to a picture if it asked for that, and comes back. */
    leaveApp: () =>
      settings.getState().allowed && canShrink() ? show(true) : app.setState('background'),
    returnToApp: () => show(false),
  } satisfies Pip & Record<string, unknown>
}
