import {useSyncExternalStore} from 'react'
import {MINUTE_MS} from '@/data/durations'
import {useT} from '@/i18n'
import {app} from '@/platform/app'
import {dayTitle} from '@/region/day'

/** "Today" as long as it is today, also on a screen that stays open overnight. */
export function useDayTitle(day: string): string {
  const t = useT()
  return useSyncExternalStore(onLaterDay, () => dayTitle(day, t))
}

function onLaterDay(hear: () => void) {
  const off = app.onState(hear)
  // The app may stand in front at midnight.
  const timer = setInterval(hear, MINUTE_MS)
  return () => {
    off()
    clearInterval(timer)
  }
}
