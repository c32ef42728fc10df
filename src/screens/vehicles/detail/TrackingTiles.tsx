import {useNavigation} from '@react-navigation/native'
import {Pressable, StyleSheet, Text, View} from 'react-native'
import {vehicleName} from '@/api/vehicleFacts'
import type {Vehicle} from '@/api/vehicles'
import {Icon, type IconName} from '@/components/Icon'
import {radius, space, type} from '@/components/look'
import {type Translate, useT} from '@/i18n'
import {isBuilt} from '@/navigation/built'
import {useObdSessionStore} from '@/stores/obdSession'
import {useColors} from '@/stores/theme'
import {SectionHeader} from './SectionHeader'

/** From so many days on, it is worth saying that the adapter wasn't used. */
const LONG_UNUSED_DAYS = 14
const LINKED = '#22C55E'

type Props = {
  vehicle: Vehicle
  /** Since this phone last connected the vehicle's adapter. */
  daysSinceAdapter: number | null
}

type Tile = {
  icon: IconName
  title: string
  text: string
  textColor?: string
  open(): void
}

/** What follows the vehicle while it drives. */
export function TrackingTiles(props: Props) {
  const t = useT()
  const tiles = useTiles(props)
  if (!tiles.length) return null
  return (
    <>
      <SectionHeader>{t('vehicle_detail.section_tracking')}</SectionHeader>
      <View style={styles.tiles}>
        {tiles.map(tile => (
          <TileButton key={tile.icon} {...tile} />
        ))}
      </View>
    </>
  )
}

function useTiles({vehicle, daysSinceAdapter}: Props): Tile[] {
  const t = useT()
  const navigation = useNavigation()
  const isConnected = useObdSessionStore(
    ({connected, vehicleId}) => connected && vehicleId === vehicle.id,
  )
  const named = {vehicleId: vehicle.id, vehicleName: vehicleName(vehicle)}
  const setup = {...named, consumptionOfficial: vehicle.consumption_official ?? undefined}

  return [
    ...when(isBuilt('GpsTrips'), {
      icon: 'route',
      title: t('vehicle_detail.gps_trips_title'),
      text: t('vehicle_detail.gps_trips_desc'),
      open: () => navigation.navigate('GpsTrips', named),
    }),
    ...when(
      isBuilt('OBDSetup'),
      {
        icon: 'microchip',
        title: t('obd.setup_title'),
        text: isConnected ? t('obd.entry_connected') : adapterText(daysSinceAdapter, t),
        textColor: isConnected ? LINKED : undefined,
        open: () => navigation.navigate('OBDSetup', setup),
      },
      {
        icon: 'stethoscope',
        title: t('vehicle_detail.obd_diagnostics_title'),
        text: t('vehicle_detail.obd_diagnostics_desc'),
        open: () => navigation.navigate('OBDSetup', {...setup, purpose: 'diagnostics'}),
      },
    ),
    ...when(isBuilt('ObdReport'), {
      icon: 'file-medical-alt',
      title: t('obd.report_title'),
      text: t('obd.report_entry_desc'),
      open: () => navigation.navigate('ObdReport', named),
    }),
  ]
}

const when = (condition: boolean, ...tiles: Tile[]): Tile[] => (condition ? tiles : [])

const adapterText = (days: number | null, t: Translate): string =>
  days !== null && days >= LONG_UNUSED_DAYS
    ? t('obd.entry_last_seen', {n: days})
    : t('obd.entry_desc')

function TileButton({icon, title, text, textColor, open}: Tile) {
  const colors = useColors()
  return (
    <Pressable
      role="button"
      onPress={open}
      style={({pressed}) => [
        styles.tile,
        {backgroundColor: colors.surface, borderColor: colors.border},
        pressed && styles.pressed,
      ]}
    >
      <Icon name={icon} size={18} color={colors.primary} />
      <Text numberOfLines={2} style={[styles.title, {color: colors.text}]}>
        {title}
      </Text>
      <Text
        numberOfLines={2}
        style={[
          type.caption,
          {color: textColor ?? colors.textSecondary},
          !!textColor && styles.bold,
        ]}
      >
        {text}
      </Text>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  tiles: {flexDirection: 'row', flexWrap: 'wrap', gap: 10},
  // Two beside each other where they fit; a last one alone takes the row.
  tile: {
    flexGrow: 1,
    flexBasis: '46%',
    minWidth: 140,
    gap: 6,
    padding: space.m,
    borderWidth: 1,
    borderRadius: radius.m,
  },
  pressed: {opacity: 0.7},
  title: {...type.strong, fontSize: 14, lineHeight: 20},
  bold: {fontWeight: '700'},
})
