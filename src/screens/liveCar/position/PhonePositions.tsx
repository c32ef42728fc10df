import {useEffect} from 'react'
import type {StoreApi} from 'zustand'
import {useLiveLocation} from '@/services/gps/useLiveLocation'
import type {Whereabouts} from './positions'

type Props = {isWanted: boolean; into: StoreApi<Whereabouts>}

const LOST_AFTER_MS = 5000

/** Writes the phone's positions into a store. As a component, it keeps them from drawing the whole screen. */
export function PhonePositions({isWanted, into}: Props): null {
  const position = useLiveLocation(isWanted)
  useEffect(() => {
    into.setState({position: position ?? null, isOld: false})
    const timer = setTimeout(() => into.setState({isOld: true}), LOST_AFTER_MS)
    return () => clearTimeout(timer)
  }, [position, into])
  return null
}
