import {StyleSheet} from 'react-native'
import {Card} from '@/components/Card'
import {space} from '@/components/look'
import {useT} from '@/i18n'
import {useSpeedLimitDisplayStore} from '@/stores/speedWarnings'
import {ChoiceField} from './ChoiceField'

const POSITIONS = ['left', 'center', 'right'] as const
const SIZES = ['small', 'medium', 'large'] as const

/** Where the speed-limit sign is drawn and how large: this phone's own choice, made at once. */
export function SignCard() {
  const t = useT()
  const {position, size, setPosition, setSize} = useSpeedLimitDisplayStore()
  return (
    <Card style={styles.card}>
      <ChoiceField
        label={t('notification_settings.speed_limit_position_label')}
        choices={POSITIONS.map(id => ({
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
    </Card>
  )
}

const styles = StyleSheet.create({
  card: {gap: space.s},
})
