import {useRoute} from '@react-navigation/native'
import type {ReactNode} from 'react'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import {RoomBelow} from '@/components/page/RoomBelow'
import {useObdSessionStore} from '@/stores/obdSession'

/** Screens that say it themselves, or have something to tap where it would lie. */
const QUIET_ROUTES = [
  'OBDSetup',
  'OBDDashboard',
  'OBDTechnical',
  'ObdSystemHealth',
  'NfcSetup',
  'KivoChat',
  'Dossier',
]

/** Forms, which have a button there. */
const FORM = /^(Add|Edit)/

/** Whether the pill that tells of the link to the car stands on this screen. */
export function useHasLinkPill(route: string): boolean {
  const link = useObdSessionStore(session => session.link)
  const isLost = link === 'reconnecting'
  // Home's own card says so as well, but only a lost link is worth a word above the rest of Home.
  const isSaid = QUIET_ROUTES.includes(route) || (route === 'Dashboard' && !isLost)
  return (link === 'connected' || isLost) && !isSaid && !FORM.test(route)
}

/** Its height, with a gap above and below. */
const ROOM = 60
/** The tab bar's large button reaches into the screen, and the pill stands above it. */
const ROOM_ABOVE_TABS = 80

/** Has a screen end its lists above the pill, which would cover their last lines. */
export function AboveLinkPill({inTabs, children}: {inTabs?: boolean; children: ReactNode}) {
  const {name} = useRoute()
  // Each tab makes room by itself, above the bar.
  const hasPill = useHasLinkPill(name) && name !== 'Tabs'
  const {bottom} = useSafeAreaInsets()
  const ofPhone = inTabs ? 0 : bottom
  const ofPill = inTabs ? ROOM_ABOVE_TABS : ROOM
  return <RoomBelow room={ofPhone + (hasPill ? ofPill : 0)}>{children}</RoomBelow>
}
