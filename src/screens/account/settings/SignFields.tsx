import {StyleSheet, View} from 'react-native'
import {space} from '@/components/look'
import {useT} from '@/i18n'
import {SIGN_POSITIONS, useSpeedLimitDisplayStore} from '@/stores/speedWarnings'
import {ChoiceField} from './ChoiceField'

const SIZES = ['small', 'medium', 'large'] as const

/** Where the speed-limit sign is drawn and how large: this phone's own choice, made at once. */
export function SignFields() {
  const t = useT()
  const {position, size, setPosition, setSize} = useSpeedLimitDisplayStore()
  return (
    <View style={styles.fields}>
      <ChoiceField
        label={t('notification_settings.speed_limit_position_label')}
        choices={SIGN_POSITIONS.map(id => ({
          id,
          label: t(`notification_settings.speed_limit_position_${id}`),
        }))}
        selectedId={position}
        onSelect={setPosition}
      />
      <ChoiceField
        label={t('notification_settings.speed_limit_size_label')}
        choices={SIZES.map(id => ({id, label: t(`notification_settings.speed_limit_size_${id}`)}))}
        selectedId={size}
        onSelect={setSize}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  fields: {gap: space.s},
})
