import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {useSharedHistory, type VehicleTransferRequest} from '@/api/transfers'
import {Card} from '@/components/cards/Card'
import {Chevron} from '@/components/icons/Chevron'
import {space} from '@/components/look'
import {Spinner} from '@/components/states/Spinner'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {useT} from '@/i18n'
import {useLetterSize} from '@/platform/letters'
import {displayDate, displayMoment} from '@/region/day'
import {useColors} from '@/stores/theme'
import {RequestStatus} from './RequestStatus'

/** The user has asked for a vehicle's history. Once that is approved, a tap on the card opens it. */
export function OutgoingRequestCard({request}: {request: VehicleTransferRequest}) {
  const colors = useColors()
  const flexBasis = 180 * useLetterSize()
  const [opened, setOpened] = useState(false)
  const {vin, status, requested_at, requester_vehicle_id} = request
  const approved = status === 'approved'
  const open = approved && opened

  return (
    <Card style={styles.card}>
      <Touch
        role={approved ? 'button' : 'none'}
        aria-expanded={approved ? open : undefined}
        disabled={!approved}
        onPress={() => setOpened(!opened)}
        style={styles.head}
      >
        <View style={[styles.words, {flexBasis}]}>
          <Text>VIN: {vin}</Text>
          <Text kind="small" tone="quiet">
            {displayMoment(requested_at)}
          </Text>
        </View>
        <View style={styles.state}>
          <RequestStatus status={status} />
          {approved && <Chevron expanded={open} />}
        </View>
      </Touch>
      {open && (
        <View style={[styles.history, {borderTopColor: colors.border}]}>
          <SharedHistory vehicleId={requester_vehicle_id} />
        </View>
      )}
    </Card>
  )
}

function SharedHistory({vehicleId}: {vehicleId: number}) {
  const t = useT()
  const {data, isPending} = useSharedHistory(vehicleId, true)
  if (isPending) return <Spinner />
  if (!data) return <Text tone="quiet">{t('transfer.no_shared_data')}</Text>

  const {dtc_total_count: n} = data
  const services = data.service_history ?? []
  return (
    <>
      <Text tone="quiet">
        {n === null ? t('obd.dtc_unread') : t('transfer.dtc_total_count', {n})}
      </Text>
      {services.length ? (
        services.map(({ngay, hang_muc}, place) => (
          <Text key={`${place} ${ngay}`}>
            {displayDate(ngay) || '-'} · {hang_muc}
          </Text>
        ))
      ) : (
        <Text tone="quiet">{t('transfer.no_service_history')}</Text>
      )}
    </>
  )
}

const styles = StyleSheet.create({
  card: {padding: 0},
  head: {
    justifyContent: 'flex-start',
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: space.m,
    padding: space.l,
  },
  words: {flexGrow: 1, flexShrink: 1, gap: 2},
  state: {flexDirection: 'row', alignItems: 'center', gap: space.m},
  history: {gap: 6, marginHorizontal: space.l, paddingVertical: space.m, borderTopWidth: 1},
})
