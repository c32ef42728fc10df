import {useNavigation} from '@react-navigation/native'
import {StyleSheet, View} from 'react-native'
import {fuelTypeMeta, vehicleName, vehicleOdometer, vehiclePlate} from '@/api/vehicleFacts'
import type {Vehicle} from '@/api/vehicles'
import {LinkButton} from '@/components/buttons/LinkButton'
import {Card} from '@/components/cards/Card'
import type {IconName} from '@/components/icons/Icon'
import {IconText} from '@/components/icons/IconText'
import {GroundColor, useTone} from '@/components/ink'
import {Tag} from '@/components/labels/Tag'
import {space, tint} from '@/components/look'
import {Text} from '@/components/Text'
import {type Translate, useT} from '@/i18n'
import {useLetterSize} from '@/platform/letters'
import {countryFlagEmoji, type RegionProfile} from '@/region'
import {useFormat, useRegion} from '@/stores/region'
import {useColors} from '@/stores/theme'
import {asWritten} from '../asWritten'
import {drivetrainName} from '../drivetrain'
import {fuelName} from '../fuelName'
import {groundOver, Photo} from '../Photo'
import {modelOf} from './modelOf'

/** Who the vehicle is, at a glance. */
export function VehicleHero({vehicle}: {vehicle: Vehicle}) {
  const t = useT()
  const {surface, textSecondary} = useColors()
  const photo = {uri: vehicle.anh_url, opacity: 0.2}
  const flexBasis = 150 * useLetterSize()
  const region = useRegion()
  const flag = countryFlagEmoji(region.country)
  const model = [vehicle.make, vehicle.model, vehicle.nam].filter(Boolean).join(' · ')
  const facts = factsOf(vehicle, t, region, textSecondary)

  return (
    <Card style={styles.card}>
      <Photo {...photo} />
      <GroundColor value={groundOver(photo, surface)}>
        <View style={styles.columns}>
          <View style={[styles.identity, {flexBasis}]}>
            <Text kind="title">
              {vehicleName(vehicle)}
              {!!flag && `\u00a0${flag}`}
            </Text>
            {!!model && <Text tone="quiet">{model}</Text>}
          </View>
          <State vehicle={vehicle} />
        </View>
        {facts.length > 0 && (
          <View style={styles.facts}>
            <GroundColor value={surface}>
              {facts.map(fact => (
                <Tag key={fact.icon} {...fact} />
              ))}
            </GroundColor>
          </View>
        )}
        <ScheduleLink vehicle={vehicle} />
      </GroundColor>
    </Card>
  )
}

function State({vehicle}: {vehicle: Vehicle}) {
  const ink = useTone()
  const {formatKm} = useFormat()
  const plate = vehiclePlate(vehicle)
  const odometer = vehicleOdometer(vehicle)
  if (!plate && odometer === null) return null
  return (
    <View style={styles.state}>
      {!!plate && (
        <Text bold kind="small" style={[styles.plate, {borderColor: tint(ink, 0.4)}]}>
          {plate}
        </Text>
      )}
      {odometer !== null && (
        <IconText bold tone="primary" icon="road">
          {formatKm(odometer)}
        </IconText>
      )}
    </View>
  )
}

type Fact = {icon: IconName; label: string; color: string}

/** Tank and consumption are always in litres: the texts say so. */
function factsOf(vehicle: Vehicle, t: Translate, region: RegionProfile, color: string): Fact[] {
  const {fuel_type, tank_capacity_l: tank, consumption_official: l100, spec} = vehicle
  const fuel = fuelTypeMeta(vehicle)
  const facts: (Fact | false)[] = [
    !!fuel_type && {icon: fuel.icon, label: fuelName(fuel_type, t), color: fuel.color},
    !!tank && {
      icon: 'tint',
      label: t('vehicle_detail.tank_short', {size: asWritten(tank, region)}),
      color,
    },
    !!l100 && {
      icon: 'tachometer-alt',
      label: t('vehicle_detail.consumption_short', {value: asWritten(l100, region)}),
      color,
    },
    !!spec?.drivetrain && {icon: 'cog', label: drivetrainName(spec.drivetrain, t), color},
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
  if (!model.modelId) return null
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
  card: {gap: space.m, overflow: 'hidden'},
  // Large letters and a long plate put the plate below the name.
  columns: {flexDirection: 'row', flexWrap: 'wrap', gap: space.m},
  identity: {flexGrow: 1, flexShrink: 1},
  state: {alignItems: 'flex-start', gap: space.s},
  plate: {
    letterSpacing: 0.5,
    paddingHorizontal: space.s,
    paddingVertical: 4,
    borderWidth: 1,
    borderRadius: 6,
  },
  facts: {flexDirection: 'row', flexWrap: 'wrap', gap: 6},
  // The link is higher for the thumb than it looks.
  link: {marginVertical: -space.s},
})
