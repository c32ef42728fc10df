import {StyleSheet, View} from 'react-native'
import {Dialog} from '@/components/dialogs/Dialog'
import {SwitchRow} from '@/components/form/SwitchRow'
import {LineIcon} from '@/components/icons/LineIcon'
import {space} from '@/components/look'
import {useT} from '@/i18n'
import {SignFields} from '@/screens/account/settings/SignFields'
import {useSpeedLimitDisplayStore} from '@/stores/speedWarnings'
import {useColors} from '@/stores/theme'

/** How this phone shows and says the limit. Each choice counts at once. */
export function SignSettings({onClose}: {onClose(): void}) {
  const t = useT()
  const {primary, error} = useColors()
  const {voiceMuted, setVoiceMuted} = useSpeedLimitDisplayStore()
  return (
    <Dialog title={t('obd.tile_speed_limit')} onClose={onClose}>
      <SignFields />
      <View style={styles.voice}>
        <LineIcon
          name={voiceMuted ? 'volume-mute' : 'volume-up'}
          size={16}
          color={voiceMuted ? error : primary}
        />
        <View style={styles.switch}>
          <SwitchRow
            label={t('notification_settings.speed_limit_mute_label')}
            value={voiceMuted}
            onChange={setVoiceMuted}
          />
        </View>
      </View>
    </Dialog>
  )
}

const styles = StyleSheet.create({
  voice: {flexDirection: 'row', alignItems: 'center', gap: space.m},
  switch: {flex: 1},
})
