import {memo} from 'react'
import {StyleSheet, View} from 'react-native'
import type {AppNotification} from '@/api/notifications'
import {IconButton} from '@/components/buttons/IconButton'
import {Ground} from '@/components/cards/Ground'
import {Chevron} from '@/components/icons/Chevron'
import {IconBadge} from '@/components/icons/IconBadge'
import {space} from '@/components/look'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {useT} from '@/i18n'
import {useColors} from '@/stores/theme'
import {getBellColors, notifIconName, timeSince} from './noticeLook'

type Props = {
  notice: AppNotification
  onOpen(notice: AppNotification): void
  onRead(notice: AppNotification): void
}

export const NoticeRow = memo(function NoticeRow({notice, onOpen, onRead}: Props) {
  const t = useT()
  const {surface, background, border, primary, textSecondary} = useColors()
  const {title, detail, note, read, url} = notice
  const time = timeSince(notice)
  return (
    <Ground color={read ? background : surface} style={styles.row}>
      {!read && <View style={[styles.bar, {backgroundColor: primary}]} />}
      <Touch onPress={() => onOpen(notice)} style={styles.notice}>
        <Badge notice={notice} />
        <View style={[styles.words, {borderBottomColor: border}]}>
          <Text bold={!read} tone={read ? 'quiet' : 'plain'} numberOfLines={2}>
            {title}
          </Text>
          {!!detail && (
            <Text kind="small" tone="quiet" numberOfLines={1}>
              {detail}
            </Text>
          )}
          {!!note && (
            <Text kind="small" tone="quiet" numberOfLines={2} style={styles.note}>
              {note}
            </Text>
          )}
          {!!time && (
            <Text kind="caption" tone="quiet">
              {time}
            </Text>
          )}
        </View>
        {read && !!url && <Chevron />}
      </Touch>
      {!read && (
        <IconButton
          icon="check"
          label={`${t('notifications.mark_read')}: ${title}`}
          color={textSecondary}
          onPress={() => onRead(notice)}
        />
      )}
    </Ground>
  )
})

function Badge({notice: {severity, icon, read}}: Pick<Props, 'notice'>) {
  const look = getBellColors(severity, useColors())
  return (
    <IconBadge
      icon={notifIconName(icon)}
      color={look.icon}
      style={[{backgroundColor: look.background}, styles.badge, read && styles.faded]}
    />
  )
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', paddingRight: space.s},
  bar: {position: 'absolute', top: 0, bottom: 0, left: 0, width: 3},
  notice: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-start',
    gap: space.m,
    paddingVertical: space.m,
    paddingLeft: space.l,
    paddingRight: space.s,
  },
  badge: {alignSelf: 'flex-start'},
  faded: {opacity: 0.6},
  words: {flex: 1, gap: 1},
  note: {fontStyle: 'italic'},
})
