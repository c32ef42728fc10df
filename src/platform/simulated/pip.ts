import {createStore} from 'zustand/vanilla'
import type {Pip} from '../pip/types'
import type {SimulatedApp} from './app'
import type {Operations} from './operations'

export function createPip(operations: Operations, app: SimulatedApp) {
  const settings = createStore(() => ({
    supported: true,
    /** Whether the user has switched picture-in-picture off for this app. */
    forbidden: false,
    allowed: false,
    isInPip: false,
    unrestricted: false,
  }))

  /** Enters or leaves picture-in-picture, in which the app counts as being in the background. */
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
    /** Leaves the app, which shrinks to picture-in-picture if it has asked for that. */
    leaveApp: () =>
      settings.getState().allowed && canShrink() ? show(true) : app.setState('background'),
    returnToApp: () => show(false),
  } satisfies Pip & Record<string, unknown>
}
