import {useEffect, useState} from 'react'
import type {Stored} from '@/platform/stores/stored'

/** A switch that is stored. It is `usually` until that is read, and as long as nobody has touched it. */
export function useStoredSwitch(saved: Stored<boolean>, usually: boolean) {
  const [chosen, choose] = useState<boolean | null>(null)
  const isOn = chosen ?? usually

  useEffect(() => {
    // What the user has chosen meanwhile is newer.
    saved.getOr(null).then(left => choose(touched => touched ?? left))
  }, [saved])

  function toggle(): void {
    choose(!isOn)
    saved.set(!isOn).catch(() => {})
  }
  return [isOn, toggle] as const
}
