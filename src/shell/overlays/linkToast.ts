import type {TextKey} from '@/i18n'
import type {TextParams} from '@/i18n/fillIn'
import {msSince} from '@/platform/clock'
import type {useObdSessionStore} from '@/stores/obdSession'

type Session = ReturnType<typeof useObdSessionStore.getState>
type Said = {key: TextKey; params?: TextParams; isGood: boolean; ms: number}

const JUST_NOW_MS = 5000

export const isLinked = ({connected, isLive}: Session): boolean => connected && isLive
export const isRestoring = ({reconnecting, isLive}: Session): boolean => reconnecting && isLive

/** What to say when the link to the car comes or goes; null for changes that aren't worth a word. */
export function linkToast(before: Session, now: Session): Said | null {
  if (!isLinked(before) && isLinked(now)) {
    return isRestoring(before)
      ? {key: 'obd.toast_reconnected', isGood: true, ms: 4500}
      : {
          key: 'obd.toast_connected',
          params: {name: now.vehicleName || 'OBD2'},
          isGood: true,
          ms: 4500,
        }
  }
  if (isLinked(now) || isRestoring(now)) return null
  const saved = now.lastSessionSaved
  const isJustSaved = !!saved?.samples && msSince(saved.ts) < JUST_NOW_MS
  // The phone writes the drive down while the link is closed, and may be done only after that.
  const isNews = isLinked(before) || (isJustSaved && saved !== before.lastSessionSaved)
  if (!isNews) return null
  if (!isJustSaved) return {key: 'obd.toast_disconnected', isGood: false, ms: 4500}
  const minutes = Math.max(1, Math.round(saved.durationSeconds / 60))
  return {key: 'obd.toast_session_saved', params: {minutes}, isGood: true, ms: 6000}
}
