import {StyleSheet, View} from 'react-native'
import type {NotificationPreferences} from '@/api/notificationSettings'
import {Labelled} from '@/components/form/Labelled'
import {RadioRow} from '@/components/form/RadioRow'
import {space} from '@/components/look'
import {useT} from '@/i18n'

type Level = NotificationPreferences['reminder_level']
const LEVELS: readonly Level[] = ['all', 'urgent', 'off']

type Props = {value: Level; onChange(level: Level): void}

export function LevelField({value, onChange}: Props) {
  const t = useT()
  const title = t('notification_settings.level_title')
  return (
    <Labelled label={title}>
      <View role="radiogroup" aria-label={title} style={styles.rows}>
        {LEVELS.map(level => (
          <RadioRow
            key={level}
            label={t(`notification_settings.level_${level}`)}
            meaning={t(`notification_settings.level_${level}_desc`)}
            isChosen={level === value}
            onPress={() => onChange(level)}
          />
        ))}
      </View>
    </Labelled>
  )
}

const styles = StyleSheet.create({
  rows: {gap: space.s},
})
