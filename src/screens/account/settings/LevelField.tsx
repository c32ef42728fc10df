import type {NotificationPreferences} from '@/api/notificationSettings'
import {RadioField} from '@/components/form/RadioField'
import {useT} from '@/i18n'

type Level = NotificationPreferences['reminder_level']
const LEVELS: readonly Level[] = ['all', 'urgent', 'off']

type Props = {value: Level; onChange(level: Level): void}

export function LevelField({value, onChange}: Props) {
  const t = useT()
  return (
    <RadioField
      label={t('notification_settings.level_title')}
      choices={LEVELS.map(id => ({
        id,
        label: t(`notification_settings.level_${id}`),
        meaning: t(`notification_settings.level_${id}_desc`),
      }))}
      selectedId={value}
      onSelect={onChange}
    />
  )
}
