import {useNavigation} from '@react-navigation/native'
import {useLang, useT} from '@/i18n'
import {stopsCar, useFaults} from '@/services/obd/troubleCodes/faults'
import {suggestionOf} from '@/services/obd/troubleCodes/healthNow'
import {useObdSessionStore} from '@/stores/obdSession'
import {Highlight} from './Highlight'

/** What stops the car on the adapter, which somebody may drive while Home shows another vehicle. */
export function LinkedDanger({shownId}: {shownId: number}) {
  const linkedId = useObdSessionStore(session =>
    session.connected || session.reconnecting ? (session.vehicleId ?? 0) : shownId,
  )
  return linkedId === shownId ? null : <Danger vehicleId={linkedId} />
}

function Danger({vehicleId}: {vehicleId: number}) {
  const t = useT()
  const words = {lang: useLang(), t}
  const navigation = useNavigation()
  const vehicleName = useObdSessionStore(session => session.vehicleName) ?? ''
  const stopping = useFaults(vehicleId).faults.filter(stopsCar)
  if (!stopping.length) return null
  const {title, why} = suggestionOf(stopping, words)
  return (
    <Highlight
      isDue
      title={`${vehicleName || t('obd.linked_car')}\n${title}`}
      details={why}
      onPress={() => navigation.navigate('ObdSystemHealth', {vehicleId, vehicleName})}
    />
  )
}
