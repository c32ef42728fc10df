import {app} from '@/platform/app'
import type {Off} from '@/platform/types'

/** Runs whenever the user comes back to the app, not when it starts. */
export function onReturnToApp(run: () => void): Off {
  let last = app.state()
  return app.onState(now => {
    const returned = last !== 'active' && now === 'active'
    last = now
    if (returned) run()
  })
}
