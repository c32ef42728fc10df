import {createStore} from 'zustand/vanilla'
import {MINUTE_MS} from '@/data/durations'
import {inTime} from '@/platform/inTime'
import {screenReader} from '@/platform/screenReader'
import {linkedVehicle, whoseCarIfParked} from '@/screens/connect/whoseCar'
import {bleService} from '@/services/obd/bleService'
import {obdConnection} from '@/services/obd/connection'
import {classicInReach} from '@/services/obd/connection/classicInReach'
import type {AdapterInReach, ConnectedVehicle} from '@/services/obd/connection/connection'
import {createAdapterSearch} from '@/services/obd/connection/search'
import type {Pairing} from '@/services/obd/pairings'

const COUNTDOWN_S = 5
/** By ear it takes a while to find the buttons. */
const UNANSWERED_MS = MINUTE_MS
const CANCELING_SHOWN_MS = 900
/** Longer than any search. Some phones never end one, and it would keep the next from beginning. */
const LONGEST_SEARCH_MS = 30_000

type AutoLink = {
  /** While it searches, nothing is shown. */
  phase: 'searching' | 'countdown' | 'connecting' | 'canceling'
  /** Null when it waits for the user, who has only heard of it. */
  seconds: number | null
  /** The adapter's name, as soon as it is found. */
  name: string
}

export type Outcome = 'connectedByUser' | 'connected' | 'failed' | 'dismissed'

/**
 * Looks for a remembered adapter and links it after a countdown, unless the user says otherwise. Whoever uses a
 * screen reader is asked instead.
 */
export function createAutoLink(
  {vehicleId, vehicleName, bleDeviceId, transport = 'ble'}: Pairing,
  onEnd: (outcome: Outcome, deviceName: string, vehicle: ConnectedVehicle) => void,
) {
  const remembered: ConnectedVehicle = {id: vehicleId, name: vehicleName}
  const store = createStore<AutoLink>(() => ({
    phase: 'searching',
    seconds: COUNTDOWN_S,
    name: vehicleName || 'OBD2',
  }))
  const search = createAdapterSearch(bleService)
  let adapter: AdapterInReach | null = null
  let timer: ReturnType<typeof setTimeout> | undefined
  let hasEnded = false

  function stop(): void {
    hasEnded = true
    clearTimeout(timer)
    search.stop()
  }

  function end(outcome: Outcome, vehicle = remembered): void {
    if (hasEnded) return
    stop()
    onEnd(outcome, store.getState().name, vehicle)
  }

  async function searched(found: {id: string; name: string} | undefined): Promise<void> {
    if (adapter || hasEnded) return
    clearTimeout(timer)
    if (!found) {
      end('failed')
      return
    }
    adapter = {transport, ...found}
    search.stop()
    const isHeard = await inTime(screenReader.isOn()).catch(() => false)
    if (hasEnded) return
    store.setState({phase: 'countdown', name: found.name, seconds: isHeard ? null : COUNTDOWN_S})
    timer = isHeard
      ? setTimeout(() => end('dismissed'), UNANSWERED_MS)
      : setTimeout(() => countDown(COUNTDOWN_S - 1), 1000)
  }

  function countDown(seconds: number): void {
    store.setState({seconds})
    if (seconds > 0) timer = setTimeout(() => countDown(seconds - 1), 1000)
    else connect('connected')
  }

  async function connect(outcome: Outcome): Promise<void> {
    if (!adapter || hasEnded || store.getState().phase !== 'countdown') return
    clearTimeout(timer)
    store.setState({phase: 'connecting'})
    try {
      const isLinked = await obdConnection.connect(adapter, remembered, 'trip')
      if (isLinked) {
        end(outcome, linkedVehicle())
        // The answer may come long after the drive, of which nothing waits for it.
        whoseCarIfParked().catch(() => {})
      } else if (store.getState().phase === 'connecting') end('dismissed')
    } catch {
      end('failed')
    }
  }

  return {
    store,
    stop,
    connectNow: () => connect('connectedByUser'),

    async start(): Promise<void> {
      timer = setTimeout(() => searched(undefined), LONGEST_SEARCH_MS)
      if (transport === 'classic') {
        const found = await classicInReach(bleDeviceId)
        return searched(found && {id: found.address, name: found.name})
      }
      search.store.subscribe(({isScanning, foundDevices, failure}, before) => {
        const found = foundDevices.find(({id}) => id === bleDeviceId)
        if (found || failure || (before.isScanning && !isScanning)) searched(found)
      })
      await search.start(false)
    },

    /** Takes the card away, and gives up a connection that is being made. */
    close(): void {
      if (store.getState().phase !== 'connecting') {
        end('dismissed')
        return
      }
      store.setState({phase: 'canceling'})
      timer = setTimeout(() => end('dismissed'), CANCELING_SHOWN_MS)
      obdConnection.cancel()
    },
  }
}
