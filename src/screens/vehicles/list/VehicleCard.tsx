import type {ReactNode} from 'react'
import {Pressable, StyleSheet, Text, useWindowDimensions, View} from 'react-native'
import {fuelTypeMeta, vehicleIcon, vehicleName, vehicleOdometer} from '@/api/vehicleFacts'
import type {Vehicle, VehicleScore} from '@/api/vehicles'
import {Icon} from '@/components/Icon'
import {radius, space, type} from '@/components/look'
import {Tag} from '@/components/Tag'
import {type Translate, useT} from '@/i18n'
import {countryFlagEmoji, formatKm, formatVolume, type RegionProfile} from '@/region'
import {useRegionOfVehicle} from '@/stores/region'
import {useColors} from '@/stores/theme'
import {Photo} from '../Photo'
import {healthTag} from './healthBand'

type Props = {
  vehicle: Vehicle
  onPress(): void
  score: VehicleScore | null
  /** One of two beside each other. */
  compact: boolean
  /** Below the part that can be pressed, across the whole card. */
  footer?: ReactNode
}

export function VehicleCard({vehicle, onPress, score, compact, footer}: Props) {
  const t = useT()
  const colors = useColors()
  const {width, fontScale} = useWindowDimensions()
  const region = useRegionOfVehicle(vehicle)
  const health = healthTag(score, t, colors)
  const fuel = fuelTypeMeta(vehicle)
  const flag = countryFlagEmoji(region.country)
  const model = [vehicle.make, vehicle.model, vehicle.nam].filter(Boolean).join(' · ')
  const sizes = sizesOf(vehicle, region, t)

  return (
    <View
      style={[
        styles.card,
        {backgroundColor: colors.surface, borderColor: colors.border},
        vehicle.is_default && {borderWidth: 1.5, borderColor: colors.primary},
      ]}
    >
      <Pressable
        role="button"
        onPress={onPress}
        style={({pressed}) => [styles.body, pressed && styles.pressed]}
      >
        <Photo uri={vehicle.anh_url} opacity={0.22} fadeTo={footer ? colors.surface : undefined} />
        <View style={[styles.heading, {paddingRight: (compact ? 100 : 120) - space.l}]}>
          <Icon name={vehicleIcon(vehicle)} size={18} color={colors.primary} />
          <Text
            // Large letters or a small phone would leave too little of the name on one.
            numberOfLines={width / fontScale < 350 ? 2 : 1}
            style={[styles.name, {color: colors.text}]}
          >
            {vehicleName(vehicle) || t('home.vehicle_fallback', {id: vehicle.id})}
          </Text>
          {!!flag && <Text style={styles.flag}>{flag}</Text>}
          {vehicle.is_default && <Icon name="star" size={13} color={colors.primary} />}
        </View>
        {(!!vehicle.fuel_type || health) && (
          <View style={styles.tags}>
            {!!vehicle.fuel_type && (
              <Tag icon={fuel.icon} label={vehicle.fuel_type} color={fuel.color} />
            )}
            {health && <Tag {...health} />}
          </View>
        )}
        {!!model && <Text style={[type.small, {color: colors.text}]}>{model}</Text>}
        {!!sizes && <Text style={[type.small, {color: colors.textSecondary}]}>{sizes}</Text>}
      </Pressable>
      {footer}
    </View>
  )
}

/** Tank and odometer, written as short as they go. */
function sizesOf(vehicle: Vehicle, region: RegionProfile, t: Translate): string {
  const {tank_capacity_l: tank} = vehicle
  const odometer = vehicleOdometer(vehicle)
  const short = (text: string) => text.replace(/\s/g, '')
  return [
    tank && (region.volume === 'L' ? `${tank}L` : short(formatVolume(tank, region))),
    odometer !== null && `${t('vehicle_card.odo_label')}: ${short(formatKm(odometer, region))}`,
  ]
    .filter(Boolean)
    .join(' · ')
}

const styles = StyleSheet.create({
  card: {borderWidth: 1, borderRadius: radius.l, overflow: 'hidden'},
  body: {padding: space.l, gap: 6},
  pressed: {opacity: 0.7},
  heading: {minHeight: 28, flexDirection: 'row', alignItems: 'center', gap: space.s},
  name: {...type.heading, flexShrink: 1},
  flag: {fontSize: 15, lineHeight: 20},
  tags: {flexDirection: 'row', flexWrap: 'wrap', gap: 6},
})
