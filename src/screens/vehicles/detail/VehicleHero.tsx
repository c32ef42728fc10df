import {useNavigation} from '@react-navigation/native'
import {StyleSheet, Text, View} from 'react-native'
import {fuelTypeMeta, vehicleName, vehicleOdometer, vehiclePlate} from '@/api/vehicleFacts'
import type {Vehicle} from '@/api/vehicles'
import {Icon, type IconName} from '@/components/Icon'
import {useInk} from '@/components/ink'
import {LinkButton} from '@/components/LinkButton'
import {radius, space, type} from '@/components/look'
import {Tag} from '@/components/Tag'
import {type Translate, useT} from '@/i18n'
import {isBuilt} from '@/navigation/built'
import {countryFlagEmoji, formatKm, type RegionProfile} from '@/region'
import {useColors} from '@/stores/theme'
import {Photo} from '../Photo'
import {modelOf} from './modelOf'

/** Who the vehicle is, at a glance. */
export function VehicleHero({vehicle, region}: {vehicle: Vehicle; region: RegionProfile}) {
  const t = useT()
  const colors = useColors()
  const ink = useInk()
  const flag = countryFlagEmoji(region.country)
  const model = [vehicle.make, vehicle.model, vehicle.nam].filter(Boolean).join(' · ')
  const plate = vehiclePlate(vehicle)
  const odometer = vehicleOdometer(vehicle)
  const facts = factsOf(vehicle, t, colors.textSecondary)

  return (
    <View style={[styles.card, {backgroundColor: colors.surface, borderColor: colors.border}]}>
      <Photo uri={vehicle.anh_url} opacity={0.2} />
      <View style={styles.columns}>
        <View style={styles.identity}>
          <Text style={[styles.name, {color: colors.text}]}>
            {vehicleName(vehicle)} {flag}
          </Text>
          {!!model && <Text style={[type.small, {color: colors.textSecondary}]}>{model}</Text>}
        </View>
        <View style={styles.state}>
          {!!plate && (
            <Text style={[styles.plate, {color: colors.text, borderColor: colors.border}]}>
              {plate}
            </Text>
          )}
          {odometer !== null && (
            <View style={styles.odometer}>
              <Icon name="road" size={12} color={colors.primary} />
              <Text style={[styles.distance, {color: ink.primary}]}>
                {formatKm(odometer, region)}
              </Text>
            </View>
          )}
        </View>
      </View>
      {facts.length > 0 && (
        <View style={styles.facts}>
          {facts.map(fact => (
            <Tag key={fact.icon} {...fact} />
          ))}
        </View>
      )}
      <ScheduleLink vehicle={vehicle} />
    </View>
  )
}

type Fact = {icon: IconName; label: string; color: string}

/** Tank and consumption are always in litres: the texts say so. */
function factsOf(vehicle: Vehicle, t: Translate, color: string): Fact[] {
  const {fuel_type, tank_capacity_l: size, consumption_official, spec} = vehicle
  const fuel = fuelTypeMeta(vehicle)
  const facts: (Fact | false)[] = [
    !!fuel_type && {icon: fuel.icon, label: fuel_type, color: fuel.color},
    !!size && {icon: 'tint', label: t('vehicle_detail.tank_short', {size}), color},
    !!consumption_official && {
      icon: 'tachometer-alt',
      label: t('vehicle_detail.consumption_short', {value: consumption_official}),
      color,
    },
    !!spec?.drivetrain && {icon: 'cog', label: spec.drivetrain, color},
    !!spec?.seats && {
      icon: 'chair',
      label: t('vehicle_detail.seats_short', {value: spec.seats}),
      color,
    },
  ]
  return facts.filter(fact => fact !== false)
}

function ScheduleLink({vehicle}: {vehicle: Vehicle}) {
  const t = useT()
  const navigation = useNavigation()
  const model = modelOf(vehicle)
  if (!model.modelId || !isBuilt('MaintenanceSchedule')) return null
  return (
    <View style={styles.link}>
      <LinkButton
        onward
        icon="tools"
        label={t('maintenance_schedule.entry_from_vehicle')}
        onPress={() => navigation.navigate('MaintenanceSchedule', model)}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  card: {
    gap: space.m,
    padding: space.l,
    borderWidth: 1,
    borderRadius: radius.l,
    overflow: 'hidden',
  },
  columns: {flexDirection: 'row', gap: space.m},
  identity: {flex: 1, gap: 2},
  name: {fontSize: 20, lineHeight: 28, fontWeight: '800'},
  state: {alignItems: 'flex-end', gap: space.s},
  plate: {
    ...type.small,
    fontWeight: '700',
    letterSpacing: 0.5,
    paddingHorizontal: space.s,
    paddingVertical: 4,
    borderWidth: 1,
    borderRadius: 6,
  },
  odometer: {flexDirection: 'row', alignItems: 'center', gap: 6},
  distance: {...type.small, fontWeight: '700'},
  facts: {flexDirection: 'row', flexWrap: 'wrap', gap: 6},
  // A thumb needs more room than the eye.
  link: {marginVertical: -space.m},
})
