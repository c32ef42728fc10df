import {useNavigation} from '@react-navigation/native'
import {StyleSheet, View} from 'react-native'
import {
  endsByDistance,
  isOverdue,
  isSoon,
  nearestReminder,
  reminderName,
  useVehicleReminders,
} from '@/api/reminders'
import {vehicleName} from '@/api/vehicleFacts'
import {useVehicleLifetimeCost, type Vehicle} from '@/api/vehicles'
import {Chevron} from '@/components/icons/Chevron'
import type {IconName} from '@/components/icons/Icon'
import {ROW, space} from '@/components/look'
import {Touch} from '@/components/Touch'
import {useT} from '@/i18n'
import {openReminders} from '@/navigation/tabs'
import {marketToday} from '@/region/day'
import {useRegion} from '@/stores/region'
import {useColors} from '@/stores/theme'
import {useAdapters, useParkedDays} from '../vehicleUse'
import {LifetimeCost} from './LifetimeCost'
import {StatusLine} from './StatusLine'

type Props = {
  vehicle: Vehicle
  /** When the server last heard of the vehicle's adapter. */
  obdLastConnected: string | null
}

type Row = {icon: IconName; color: string; text: string; open(): void}

/** What is worth knowing of a vehicle without opening it. */
export function VehicleQuickStatus({vehicle, obdLastConnected}: Props) {
  const colors = useColors()
  const rows = useRows(vehicle, obdLastConnected)
  const {data: cost, isLoading} = useVehicleLifetimeCost(vehicle.id)
  // The cost's place is kept while it loads, as the reminder's is, or the next card would jump.
  const hasCost = cost ? cost.total > 0 || !!cost.km : isLoading
  if (!rows.length && !hasCost) return null

  return (
    <View style={[styles.footer, {borderTopColor: colors.border}]}>
      {rows.map(({icon, color, text, open}) => (
        <Touch key={icon} onPress={open} style={styles.row}>
          <StatusLine icon={icon} color={color} text={text} />
          <Chevron />
        </Touch>
      ))}
      {hasCost && <LifetimeCost cost={cost} below={rows.length > 0} />}
    </View>
  )
}

function useRows(vehicle: Vehicle, obdLastConnected: string | null): Row[] {
  const t = useT()
  const colors = useColors()
  const navigation = useNavigation()
  const adapters = useAdapters(vehicle.id)
  const parkedDays = useParkedDays(vehicle.id, adapters.pairing, obdLastConnected)
  const reminders = useVehicleReminders(vehicle.id)
  const today = marketToday(useRegion())
  // A vehicle at rest is reminded of nothing.
  const nearest = vehicle.dang_nghi ? null : nearestReminder(reminders.data ?? [], today)
  const named = {vehicleId: vehicle.id, vehicleName: vehicleName(vehicle)}
  const rows: Row[] = []

  if (adapters.any) {
    rows.push({
      icon: 'plug',
      color: adapters.pairing ? colors.success : colors.textSecondary,
      text: t(adapters.pairing ? 'vehicle_card.obd_paired' : 'vehicle_card.obd_not_paired'),
      open: () => navigation.navigate('OBDSetup', named),
    })
  }
  const openThem = () => openReminders(navigation, vehicle.id)
  if (reminders.isLoading) {
    const color = colors.textSecondary
    rows.push({icon: 'bell', color, text: t('common.loading'), open: openThem})
  }
  if (nearest) {
    const {reminder, days} = nearest
    const name = reminderName(reminder)
    const isByDistance = endsByDistance(reminder, today)
    rows.push({
      icon: 'bell',
      color: isSoon(reminder) ? colors.error : colors.warning,
      text: isOverdue(reminder)
        ? t('vehicle_card.reminders_due_overdue', {name})
        : days <= 0
          ? t(`vehicle_card.reminders_due_${isByDistance ? 'now' : 'today'}`, {name})
          : t('vehicle_card.reminders_due_one', {
              name,
              days: reminder.cho_xac_nhan ? `~${days}` : days,
            }),
      open: openThem,
    })
  }
  if (parkedDays !== null) {
    rows.push({
      icon: 'parking',
      color: colors.textSecondary,
      text: t('vehicle_card.parked_days_n', {n: parkedDays}),
      open: () => navigation.navigate('GpsTrips', named),
    })
  }
  return rows
}

const styles = StyleSheet.create({
  footer: {borderTopWidth: 1},
  row: {
    minHeight: ROW,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.m,
    paddingHorizontal: space.l,
    paddingVertical: space.s,
  },
})
