import {useCallback, useEffect, useState} from 'react'
import {readOfflineVehicles} from '@/api/vehicles'
import {flag, json, text} from '@/platform/stores/shapes'
import {stored} from '@/platform/stores/stored'
import {getMostRecentPairing} from '@/services/obd/pairings'
import {isOfferDue} from '../connect/guide/offer'
import {isLocationOfferDue} from './locationOffer'
import {useEachVisit} from './visits'

/** A reminder whose highlight was closed, and how much it pressed then. */
type Closed = {id: number; pressure: number}

const choices = {
  dismissed: stored(
    'home_highlight_dismissed_v1',
    json<Closed[]>(closed => closed.every(({id, pressure}) => id && pressure !== undefined)),
  ),
  isCollapsed: stored('home_suggestions_collapsed_v1', flag),
  seenOn: stored('home_suggestions_seen_date_v1', text),
}

/** What the user has done with the cards of Home. */
export type Choices = {
  dismissed: readonly Closed[]
  /** The suggestions are folded away. */
  isCollapsed: boolean
  /** The day on which they were last looked at, "YYYY-MM-DD". */
  seenOn: string | null
  /** The fuel chart, of whichever vehicle; the next start begins anew. */
  isChartOpen: boolean
  chartMetric: 'cost' | 'consumption'
}

/** Which offers Home shows until the user closes them. */
type Offers = {location: boolean; adapter: boolean}

async function read() {
  const [vehicles, location, adapter, dismissed, isCollapsed, seenOn] = await Promise.all([
    readOfflineVehicles(),
    isLocationOfferDue(),
    isOfferDue(),
    choices.dismissed.getOr([]),
    choices.isCollapsed.getOr(false),
    choices.seenOn.getOr(null),
  ])
  const offers: Offers = {location, adapter}
  const chosen: Choices = {
    dismissed,
    isCollapsed,
    seenOn,
    isChartOpen: false,
    chartMetric: 'cost',
  }
  return {vehicles, offers, choices: chosen}
}

/**
 * What the phone itself knows for Home. It is all read before anything is drawn: whatever decided
 * later would push the cards below it away from the finger.
 */
export function useOpening() {
  const hasPairing = useHasPairing()
  const [opening, setOpening] = useState<Awaited<ReturnType<typeof read>>>()
  useEffect(() => {
    read().then(setOpening)
  }, [])

  const choose = useCallback((change: Partial<Choices>) => {
    setOpening(known => known && {...known, choices: {...known.choices, ...change}})
    store(change).catch(() => {})
  }, [])
  const closeOffer = useCallback(
    (offer: keyof Offers) =>
      setOpening(known => known && {...known, offers: {...known.offers, [offer]: false}}),
    [],
  )
  // The position may have been allowed elsewhere.
  useEachVisit(async () => {
    if (!(await isLocationOfferDue())) closeOffer('location')
  })
  return opening && hasPairing !== undefined
    ? {...opening, hasPairing, choose, closeOffer}
    : undefined
}

export type Opening = NonNullable<ReturnType<typeof useOpening>>

async function store({dismissed, isCollapsed, seenOn}: Partial<Choices>): Promise<void> {
  await Promise.all([
    dismissed && choices.dismissed.set([...dismissed]),
    isCollapsed !== undefined && choices.isCollapsed.set(isCollapsed),
    seenOn && choices.seenOn.set(seenOn),
  ])
}

/** Whether this phone knows an adapter. Others may have been paired whenever the tab is shown again. */
function useHasPairing(): boolean | undefined {
  const [hasPairing, setHasPairing] = useState<boolean>()
  const look = useCallback(
    () => void getMostRecentPairing().then(newest => setHasPairing(newest !== null)),
    [],
  )
  useEffect(look, [look])
  useEachVisit(look)
  return hasPairing
}
