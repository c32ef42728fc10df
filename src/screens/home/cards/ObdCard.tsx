import {useNavigation} from '@react-navigation/native'
import {StyleSheet, View} from 'react-native'
import {DARK_INK, GradientCard} from '@/components/cards/GradientCard'
import {Icon, type IconName} from '@/components/icons/Icon'
import {radius, space, tint} from '@/components/look'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {type Translate, useT} from '@/i18n'
import type {NamedVehicle} from '@/navigation/routes'
import {useLetterSize} from '@/platform/letters'
import {type ObdSessionState, useObdSessionStore} from '@/stores/obdSession'

type Props = NamedVehicle & {hasPairing: boolean}

const BLUE = ['#3b82f6', '#1e3a8a'] as const
const VIOLET = ['#8b5cf6', '#4c1d95'] as const
const WHITE = '#ffffff'

/** Leads to the link with the car, and to its trips, its sessions and the trouble codes. */
export function ObdCard({hasPairing, ...vehicle}: Props) {
  const t = useT()
  const navigation = useNavigation()
  const session = useObdSessionStore()
  const letterSize = useLetterSize()
  const {link, pendingSyncCount: waiting} = session
  const tiles = useTiles(vehicle)
  const isNew = !hasPairing && link === 'disconnected'
  const isRead = link === 'connected' || link === 'reconnecting'
  const target = isRead
    ? {vehicleId: session.vehicleId ?? undefined, vehicleName: session.vehicleName ?? ''}
    : vehicle
  return (
    <GradientCard shade={isNew ? BLUE : VIOLET}>
      <Touch onPress={() => navigation.navigate('OBDSetup', target)} style={styles.main}>
        <View style={styles.mark}>
          <Icon name="microchip" size={18} color={WHITE} />
          {waiting > 0 && (
            <View style={styles.badge}>
              <Text bold kind="tiny" color={DARK_INK} maxFontSizeMultiplier={1.2}>
                {waiting > 9 ? '9+' : waiting}
              </Text>
            </View>
          )}
        </View>
        <View style={styles.words}>
          <View style={styles.title}>
            {link === 'connected' && <View style={styles.live} />}
            <Text kind="heading" color={WHITE} maxFontSizeMultiplier={LARGEST} style={styles.label}>
              {t('home.obd_card_title')}
            </Text>
          </View>
          <Text kind="small" color={WHITE} maxFontSizeMultiplier={LARGEST}>
            {subtitle(session, isNew, vehicle.vehicleName, t)}
          </Text>
        </View>
      </Touch>
      <View style={styles.tiles}>
        {tiles.map(tile => (
          <Tile
            key={tile.icon}
            {...tile}
            narrowest={LONGEST_WORD * Math.min(letterSize, LARGEST)}
          />
        ))}
      </View>
    </GradientCard>
  )
}

function subtitle(
  {link, vehicleName}: ObdSessionState,
  isNew: boolean,
  ownName: string,
  t: Translate,
): string {
  if (link === 'connected') return t('home.obd_quick_connected', {name: vehicleName || 'OBD2'})
  if (link !== 'disconnected') return t(`obd.${link}`)
  return isNew ? t('home.obd_quick_setup') : t('home.obd_quick_sub', {name: ownName})
}

type TileProps = {icon: IconName; label: string; onPress(): void}

function useTiles(vehicle: NamedVehicle): TileProps[] {
  const t = useT()
  const navigation = useNavigation()
  return [
    {
      icon: 'route',
      label: t('home.gps_title'),
      onPress: () => navigation.navigate('GpsTrips', vehicle),
    },
    {
      icon: 'history',
      label: t('home.obd_history_title'),
      onPress: () => navigation.navigate('ObdReport', vehicle),
    },
    {
      icon: 'search',
      label: t('home.dtc_lookup_tile'),
      onPress: () => navigation.navigate('DtcLookup'),
    },
  ]
}

/** Japanese has no blanks between its words. */
const inOneLine = (label: string) => label.replace(/([ぁ-龯ー])\n/, '$1').replace('\n', ' ')

const Tile = ({icon, label, onPress, narrowest}: TileProps & {narrowest: number}) => (
  <Touch label={inOneLine(label)} onPress={onPress} style={[styles.tile, {minWidth: narrowest}]}>
    <View style={styles.tileIcon} aria-hidden>
      <Icon name={icon} size={30} color={tint(WHITE, 0.12)} />
    </View>
    <Text bold kind="caption" color={WHITE} maxFontSizeMultiplier={LARGEST}>
      {label}
    </Text>
  </Touch>
)

const LINE = tint(WHITE, 0.18)
/** With the room on its sides. */
const LONGEST_WORD = 88
/** Larger letters would push what one opens Home for off its first screen. */
const LARGEST = 1.2

const styles = StyleSheet.create({
  main: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-start',
    gap: space.m,
    paddingHorizontal: space.m,
    paddingVertical: space.s,
  },
  mark: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: LINE,
  },
  badge: {
    position: 'absolute',
    top: -4,
    right: -6,
    minWidth: 20,
    height: 20,
    paddingHorizontal: 4,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: '#F59E0B',
  },
  words: {flex: 1},
  title: {flexDirection: 'row', alignItems: 'center', gap: space.s},
  live: {width: 10, height: 10, borderRadius: radius.round, backgroundColor: '#22C55E'},
  label: {flexShrink: 1},
  tiles: {flexDirection: 'row', flexWrap: 'wrap', borderTopWidth: 1, borderTopColor: LINE},
  tile: {
    flex: 1,
    paddingLeft: space.m,
    paddingRight: space.xs,
    paddingVertical: 6,
    overflow: 'hidden',
  },
  tileIcon: {position: 'absolute', right: 4},
})
