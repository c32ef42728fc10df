import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {fuelTypeMeta, vehicleIcon, vehicleName, vehicleOdometer} from '@/api/vehicleFacts'
import type {Vehicle, VehicleScore} from '@/api/vehicles'
import {Icon} from '@/components/icons/Icon'
import {IconText} from '@/components/icons/IconText'
import {GroundColor} from '@/components/ink'
import {Tag} from '@/components/labels/Tag'
import {radius, space, TOUCH} from '@/components/look'
import {Span, Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {type Translate, useT} from '@/i18n'
import {useLetterSize} from '@/platform/letters'
import {
  countryFlagEmoji,
  formatKm,
  litersToVolume,
  type RegionProfile,
  VOLUME_LABEL,
} from '@/region'
import {useRegion} from '@/stores/region'
import {useColors} from '@/stores/theme'
import {asWritten} from '../asWritten'
import {fuelName} from '../fuelName'
import {groundOver, Photo} from '../Photo'
import {healthTag} from './healthBand'

type Props = {
  vehicle: Vehicle
  onPress(): void
  score: VehicleScore | undefined
  /** Below the part that can be pressed, across the whole card. */
  footer?: ReactNode
}

export function VehicleCard({vehicle, onPress, score, footer}: Props) {
  const t = useT()
  const colors = useColors()
  const region = useRegion()
  const isLarge = useLetterSize() > 1
  const health = healthTag(score, t, colors)
  const fuel = fuelTypeMeta(vehicle)
  const model = [vehicle.make, vehicle.model, vehicle.nam].filter(Boolean).join(' · ')
  const flag = countryFlagEmoji(region.country)
  const sizes = sizesOf(vehicle, region, t)
  const photo = {uri: vehicle.anh_url, opacity: 0.22}
  const ground = groundOver(photo, colors.surface)
  const name = vehicleName(vehicle) || t('home.vehicle_fallback', {id: vehicle.id})

  return (
    <GroundColor value={colors.surface}>
      <View
        style={[
          styles.card,
          {backgroundColor: colors.surface, borderColor: colors.border},
          vehicle.is_default && {borderWidth: 1.5, borderColor: colors.primary},
        ]}
      >
        <Touch
          onPress={onPress}
          style={[styles.body, isLarge ? styles.belowEdit : styles.besideEdit]}
        >
          <Photo {...photo} fadeTo={footer ? colors.surface : undefined} />
          <GroundColor value={ground}>
            <IconText
              kind="heading"
              numberOfLines={4}
              icon={vehicleIcon(vehicle)}
              iconColor={colors.primary}
            >
              {name}
              {!!flag && <Span>{`\u00a0${flag}`}</Span>}{' '}
              {vehicle.is_default && <Icon name="star" size={13} color={colors.primary} />}
            </IconText>
            {(!!vehicle.fuel_type || health) && (
              <View style={styles.tags}>
                <GroundColor value={colors.surface}>
                  {!!vehicle.fuel_type && (
                    <Tag
                      icon={fuel.icon}
                      label={fuelName(vehicle.fuel_type, t)}
                      color={fuel.color}
                    />
                  )}
                  {health && <Tag {...health} />}
                </GroundColor>
              </View>
            )}
            {!!model && <Text>{model}</Text>}
            {!!sizes && <Text tone="quiet">{sizes}</Text>}
          </GroundColor>
        </Touch>
        {footer}
      </View>
    </GroundColor>
  )
}

/** Tank and odometer, written as short as they go. */
function sizesOf(vehicle: Vehicle, region: RegionProfile, t: Translate): string {
  const {tank_capacity_l: tank} = vehicle
  const odometer = vehicleOdometer(vehicle)
  const short = (text: string) => text.replace(/\s/g, '')
  return [
    tank && asWritten(litersToVolume(tank, region.volume), region) + VOLUME_LABEL[region.volume],
    odometer !== null && `${t('vehicle_card.odo_label')}: ${short(formatKm(odometer, region))}`,
  ]
    .filter(Boolean)
    .join(' · ')
}

const styles = StyleSheet.create({
  card: {borderWidth: 1, borderRadius: radius.m, overflow: 'hidden'},
  body: {justifyContent: 'flex-start', gap: 6, padding: space.l},
  // The button that edits the vehicle lies over this corner.
  besideEdit: {paddingRight: 90},
  belowEdit: {paddingTop: space.s + TOUCH},
  tags: {flexDirection: 'row', flexWrap: 'wrap', gap: 6},
})
