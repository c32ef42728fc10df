import {useNavigation} from '@react-navigation/native'
import {useEffect, useState} from 'react'
import {Image, StyleSheet, View} from 'react-native'
import {type Level, useAchievements} from '@/api/achievements'
import {readOfflineVehicles, useVehicles, type Vehicle} from '@/api/vehicles'
import {IconButton} from '@/components/buttons/IconButton'
import {Card} from '@/components/cards/Card'
import {Ground} from '@/components/cards/Ground'
import {Avatar} from '@/components/icons/Avatar'
import {Icon, safeFaIcon} from '@/components/icons/Icon'
import {GroundColor, readableOn} from '@/components/ink'
import {radius, space, tintOn} from '@/components/look'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {useT} from '@/i18n'
import {AMBER} from '@/screens/achievements/tones'
import {useAuthStore} from '@/stores/auth'
import {useColors, useThemeStore} from '@/stores/theme'
import {RelayNote} from './RelayNote'

/** Who is signed in, over a faint picture of their own vehicle. */
export function ProfileCard() {
  const t = useT()
  const navigation = useNavigation()
  const {text, surface} = useColors()
  const {mode, toggle} = useThemeStore()
  const user = useAuthStore(state => state.user)
  const photo = useOwnVehicle()?.anh_url
  // The worst that a picture can put behind the words.
  const ground = tintOn(surface, mode === 'dark' ? '#ffffff' : '#000000', photo ? PHOTO : 0)
  return (
    <Card style={styles.card}>
      {!!photo && (
        <Image source={{uri: photo}} resizeMode="cover" style={styles.photo} aria-hidden />
      )}
      <View style={styles.top}>
        <IconButton
          icon="trophy"
          label={t('leaderboard.title')}
          color={AMBER}
          onPress={() => navigation.navigate('Leaderboard')}
        />
        <Portrait />
        <IconButton
          icon={mode === 'dark' ? 'moon' : 'sun'}
          label={t(mode === 'dark' ? 'obd.a11y_mode_light' : 'obd.a11y_mode_dark')}
          color={text}
          onPress={() => toggle().catch(() => {})}
        />
      </View>
      <GroundColor value={ground}>
        <Text kind="heading" numberOfLines={1} style={styles.name}>
          {user?.name}
        </Text>
        <View style={styles.email}>
          <Text tone="quiet" numberOfLines={1} style={styles.address}>
            {user?.email}
          </Text>
          <RelayNote email={user?.email} />
        </View>
      </GroundColor>
    </Card>
  )
}

function Portrait() {
  const t = useT()
  const navigation = useNavigation()
  const {primary} = useColors()
  const {name, avatar} = useAuthStore(state => state.user) ?? {}
  const level = useAchievements().data?.level
  const color = level?.color?.startsWith('#') ? level.color : AMBER
  return (
    <Touch
      label={[t('profile.achievements'), level && levelText(level)].filter(Boolean).join(', ')}
      onPress={() => navigation.navigate('Achievements')}
      style={styles.portrait}
    >
      <Avatar user={{name: name || 'U', avatar}} size={86} ring={color} color={primary} />
      {level ? (
        <Ground color={readableOn('#ffffff', color)} style={styles.level}>
          <Icon name={safeFaIcon(level.icon || 'star')} size={11} color="#ffffff" />
          <Text bold kind="caption" color="#ffffff" style={styles.levelText}>
            {levelText(level)}
          </Text>
        </Ground>
      ) : (
        // The rows below stay in their place when the level comes.
        <View style={styles.level}>
          <Text bold kind="caption">
            {' '}
          </Text>
        </View>
      )}
    </Touch>
  )
}

const levelText = ({level, name}: Level) => `LV.${level} · ${name}`

/** From the phone's own copy while the list can't be had. */
function useOwnVehicle(): Vehicle | undefined {
  const {data} = useVehicles()
  const [kept, setKept] = useState<Vehicle[]>([])
  useEffect(() => {
    readOfflineVehicles().then(setKept)
  }, [])
  const vehicles = data ?? kept
  return vehicles.find(vehicle => vehicle.is_default) ?? vehicles[0]
}

const PHOTO = 0.2

const styles = StyleSheet.create({
  card: {alignItems: 'center', gap: space.xs, overflow: 'hidden'},
  photo: {...StyleSheet.absoluteFill, opacity: PHOTO},
  top: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'flex-start',
    justifyContent: 'space-between',
    marginBottom: space.s,
  },
  portrait: {flexShrink: 1, alignItems: 'center'},
  level: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    marginTop: -14,
    paddingHorizontal: 10,
    paddingVertical: 3,
    borderRadius: radius.l,
  },
  levelText: {flexShrink: 1},
  email: {maxWidth: '100%', flexDirection: 'row', alignItems: 'center'},
  name: {textAlign: 'center'},
  address: {flexShrink: 1, textAlign: 'center'},
})
