import dayjs from 'dayjs'
import {useState} from 'react'
import {ActivityIndicator, Pressable, StyleSheet, Text, View} from 'react-native'
import {useSharedHistory, type VehicleTransferRequest} from '@/api/vehicleTransfers'
import {Card} from '@/components/Card'
import {Icon} from '@/components/Icon'
import {space, type} from '@/components/look'
import {displayDate} from '@/components/text/day'
import {useT} from '@/i18n'
import {useColors} from '@/stores/theme'
import {RequestStatus} from './RequestStatus'

/** One has asked for a vehicle's history; once approved, the card opens to it. */
export function OutgoingRequestCard({request}: {request: VehicleTransferRequest}) {
  const colors = useColors()
  const [opened, setOpened] = useState(false)
  const {vin, status, requested_at, requester_vehicle_id} = request
  const approved = status === 'approved'
  const open = approved && opened

  return (
    <Card style={styles.card}>
      <Pressable
        role={approved ? 'button' : undefined}
        aria-expanded={approved ? open : undefined}
        disabled={!approved}
        onPress={() => setOpened(!opened)}
        style={({pressed}) => [styles.head, pressed && styles.pressed]}
      >
        <View style={styles.words}>
          <Text style={[type.strong, {color: colors.text}]}>VIN: {vin}</Text>
          <Text style={[type.small, {color: colors.textSecondary}]}>
            {dayjs(requested_at).format('DD/MM/YYYY HH:mm')}
          </Text>
        </View>
        <RequestStatus status={status} />
        {approved && (
          <Icon
            name={open ? 'chevron-up' : 'chevron-down'}
            size={11}
            color={colors.textSecondary}
          />
        )}
      </Pressable>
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
  const colors = useColors()
  const {data, isPending} = useSharedHistory(vehicleId, true)
  const muted = [type.small, {color: colors.textSecondary}]
  if (isPending) return <ActivityIndicator color={colors.primary} />
  if (!data) return <Text style={muted}>{t('transfer.no_shared_data')}</Text>

  const services = data.service_history ?? []
  return (
    <>
      <Text style={muted}>{t('transfer.dtc_total_count', {n: data.dtc_total_count})}</Text>
      {services.length ? (
        services.map(({ngay, hang_muc}, place) => (
          <Text key={`${place} ${ngay}`} style={[type.small, {color: colors.text}]}>
            {displayDate(ngay) || '-'} · {hang_muc}
          </Text>
        ))
      ) : (
        <Text style={muted}>{t('transfer.no_service_history')}</Text>
      )}
    </>
  )
}

const styles = StyleSheet.create({
  card: {padding: 0},
  head: {flexDirection: 'row', alignItems: 'center', gap: space.m, padding: space.l},
  pressed: {opacity: 0.6},
  words: {flex: 1, gap: 2},
  history: {gap: 6, marginHorizontal: space.l, paddingVertical: space.m, borderTopWidth: 1},
})
