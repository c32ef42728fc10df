import {StyleSheet, View} from 'react-native'
import type {AppNotification} from '@/api/notifications'
import {Button} from '@/components/buttons/Button'
import {Dialog} from '@/components/dialogs/Dialog'
import {space} from '@/components/look'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {timeSince} from './noticeLook'

type Props = {notice: AppNotification; onClose(): void; onFollow(url: string): void}

/** The whole notice, and the way to what it speaks of. */
export function NoticeDialog({notice, onClose, onFollow}: Props) {
  const t = useT()
  const {title, detail, note, url} = notice
  const time = timeSince(notice)
  return (
    <Dialog title={title} onClose={onClose}>
      {!!detail && <Text>{detail}</Text>}
      {!!note && <Text style={styles.note}>{note}</Text>}
      {!!time && (
        <Text kind="small" tone="quiet">
          {time}
        </Text>
      )}
      <View style={styles.buttons}>
        <Button
          kind="secondary"
          label={t('notifications.close')}
          onPress={onClose}
          style={styles.button}
        />
        {!!url && (
          <Button
            label={t('notifications.view_detail')}
            onPress={() => onFollow(url)}
            style={styles.button}
          />
        )}
      </View>
    </Dialog>
  )
}

const styles = StyleSheet.create({
  note: {fontStyle: 'italic'},
  // Below each other where large letters leave no room.
  buttons: {flexDirection: 'row', flexWrap: 'wrap', gap: space.s},
  button: {flexGrow: 1},
})
