import {StyleSheet, View} from 'react-native'
import type {DeviceSession} from '@/api/deviceSessions'
import {Button} from '@/components/buttons/Button'
import {Card} from '@/components/cards/Card'
import {Icon, type IconName} from '@/components/icons/Icon'
import {Tag} from '@/components/labels/Tag'
import {radius, space, tint} from '@/components/look'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {useColors} from '@/stores/theme'
import {formatLastSeen} from './lastSeen'

type Props = {
  session: DeviceSession
  isBusy: boolean
  onSignOut(): void
}

/** One signed-in phone; the one in hand can't be signed out here. */
export function DeviceCard({session, isBusy, onSignOut}: Props) {
  const t = useT()
  const {primary, border, background} = useColors()
  const {device_name, platform, is_current, is_online, last_seen_at} = session
  return (
    <Card style={[styles.card, is_current && {borderColor: tint(primary, 0.4)}]}>
      <View style={[styles.well, {backgroundColor: background}]}>
        <PlatformIcon platform={platform} />
      </View>
      <View style={styles.words}>
        <Text kind="strong">{device_name}</Text>
        {is_current && <Tag label={t('devices.this_device')} color={primary} />}
        <View style={styles.status}>
          <View style={[styles.dot, {backgroundColor: is_online ? ONLINE : border}]} />
          <Text kind="small" tone="quiet" style={styles.seen}>
            {is_online ? t('devices.active_now') : formatLastSeen(last_seen_at)}
          </Text>
        </View>
      </View>
      {!is_current && (
        <Button
          small
          kind="danger"
          icon="sign-out-alt"
          label={t('auth.logout')}
          disabled={isBusy}
          onPress={onSignOut}
          style={styles.action}
        />
      )}
    </Card>
  )
}

const ONLINE = '#10b981'

const ICONS: Record<string, IconName> = {ios: 'apple', android: 'android'}

function PlatformIcon({platform}: {platform: string}) {
  const {textSecondary} = useColors()
  return <Icon name={ICONS[platform] ?? 'mobile-alt'} size={18} color={textSecondary} />
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: space.s,
    padding: space.m,
  },
  well: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
  },
  // With large letters the button goes below.
  words: {flexGrow: 1, flexShrink: 1, flexBasis: 120, alignItems: 'flex-start', gap: 2},
  status: {flexDirection: 'row', alignItems: 'center', gap: 6},
  dot: {width: 8, height: 8, borderRadius: radius.round},
  seen: {flexShrink: 1},
  action: {marginLeft: 'auto'},
})
