import {useIsFocused} from '@react-navigation/native'
import {useGpsTripState} from '@/services/gps/recorder/useGpsTripState'
import {GpsPrimaryBanner} from '../GpsPrimaryBanner'
import {ActiveTripCard} from './ActiveTripCard'

/** Which phone records the vehicle's trips, and what the recorder of this one does. Vehicle 0 is none. */
export function Recorder({vehicleId}: {vehicleId: number}) {
  const recorder = useGpsTripState(useIsFocused())
  return (
    <>
      <GpsPrimaryBanner vehicleId={vehicleId} isRecording={recorder.tracking} />
      <ActiveTripCard vehicleId={vehicleId} recorder={recorder} />
    </>
  )
}
