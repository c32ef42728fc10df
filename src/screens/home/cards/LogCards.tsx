import {useNavigation} from '@react-navigation/native'
import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native'
import {type FuelTypeMeta, fuelTypeMeta, vehicleOdometer} from '@/api/vehicleFacts'
import type {Vehicle} from '@/api/vehicles'
import {DARK_INK} from '@/components/cards/GradientCard'
import {space} from '@/components/look'
import {type TextKey, useT} from '@/i18n'
import type {Fix} from '@/platform/location'
import {chargingOf} from '@/screens/refuels/form/Charging'
import {useFeature, useFormat, useUnitT} from '@/stores/region'
import {ActionCard} from './ActionCard'

type Props = {vehicle: Vehicle; position: Fix['coords'] | undefined; isStacked: boolean}

type Placed = {style: StyleProp<ViewStyle>}

/** The two records that one adds most often. */
export const LogCards = ({isStacked, ...props}: Props) => (
  <View style={[styles.cards, !isStacked && styles.row]}>
    <EnergyCard {...props} style={!isStacked && styles.half} />
    <OdometerCard vehicle={props.vehicle} style={!isStacked && styles.half} />
  </View>
)

const REFUEL: Record<Exclude<FuelTypeMeta['key'], 'dien'>, TextKey> = {
  xang: 'home.refuel_short_xang',
  hybrid: 'home.refuel_short_xang',
  dau: 'home.refuel_short_dau',
  khac: 'home.refuel_short',
}

const GREEN = ['#10b981', '#059669'] as const
const GREEN_TO_AMBER = ['#10b981', '#f59e0b'] as const
const AMBER = ['#fcd34d', '#d97706'] as const
const SLATE = ['#475569', '#1e293b'] as const

/** Leads to the form of a refuel; an electric vehicle is shown where to charge, and to log that. */
function EnergyCard({vehicle, position, style}: Omit<Props, 'isStacked'> & Placed) {
  const t = useT()
  const navigation = useNavigation()
  const hasStations = useFeature('nearby_fuel_stations')
  const fuel = fuelTypeMeta(vehicle)
  const isHybrid = fuel.key === 'hybrid'
  const openStations = (mode: 'fuel' | 'charging') => {
    const {latitude, longitude} = position ?? {}
    navigation.navigate('NearbyStations', {standalone: true, mode, latitude, longitude})
  }

  if (fuel.key === 'dien') {
    return (
      <ActionCard
        style={style}
        shade={GREEN}
        ink={DARK_INK}
        icon="charging-station"
        title={t('home.charging_short')}
        subtitle={t('home.charging_hint')}
        onPress={() => openStations('charging')}
        link={{
          icon: 'wrench',
          label: t('refuels.charging_log'),
          onPress: () => navigation.navigate('AddService', chargingOf(vehicle, t)),
        }}
      />
    )
  }
  return (
    <ActionCard
      style={style}
      shade={isHybrid ? GREEN_TO_AMBER : AMBER}
      ink={DARK_INK}
      icon="gas-pump"
      title={t(REFUEL[fuel.key])}
      subtitle={t('home.refuel_subtitle')}
      onPress={() => navigation.navigate('AddRefuel')}
      link={
        hasStations
          ? {
              icon: 'map-marker-alt',
              label: t(isHybrid ? 'home.find_station_hybrid' : 'home.find_station'),
              onPress: () => openStations('fuel'),
            }
          : undefined
      }
    />
  )
}

function OdometerCard({vehicle, style}: {vehicle: Vehicle} & Placed) {
  const t = useT()
  const unitT = useUnitT()
  const navigation = useNavigation()
  const {formatKm} = useFormat()
  const km = vehicleOdometer(vehicle)
  const update = t('dashboard.add_odo')
  return (
    <ActionCard
      style={style}
      shade={SLATE}
      ink="#ffffff"
      icon="road"
      iconColor="#f59e0b"
      title={km === null ? update : formatKm(km)}
      subtitle={km === null ? unitT('home.odo_hint') : update}
      onPress={() => navigation.navigate('AddOdometer', {vehicleId: vehicle.id})}
      link={{
        icon: 'history',
        label: t('home.odo_history'),
        onPress: () => navigation.navigate('OdometerList', {vehicleId: vehicle.id}),
      }}
    />
  )
}

const styles = StyleSheet.create({
  cards: {gap: space.m},
  row: {flexDirection: 'row'},
  half: {flex: 1},
})
