import {StyleSheet, View} from 'react-native'
import type {ReminderMode} from '@/api/reminders'
import {ChoiceChips} from '@/components/ChoiceChips'
import {Labelled} from '@/components/form/Labelled'
import {RadioRow} from '@/components/form/RadioRow'
import {space} from '@/components/look'
import type {TextKey} from '@/i18n'
import {useUnitT} from '@/stores/region'

const MODES = [
  {
    id: 'chu_ky',
    labelKey: 'reminders.mode_chu_ky',
    meaningKey: 'add_reminder.mode_chu_ky_desc',
  },
  {
    id: 'ngay_co_dinh',
    labelKey: 'reminders.mode_ngay_co_dinh',
    meaningKey: 'add_reminder.mode_ngay_co_dinh_desc',
  },
  {
    id: 'mot_lan',
    labelKey: 'reminders.mode_mot_lan',
    meaningKey: 'add_reminder.mode_mot_lan_desc',
  },
] as const satisfies readonly {id: ReminderMode; labelKey: TextKey; meaningKey: TextKey}[]

type Props = {
  value: ReminderMode
  onChange(mode: ReminderMode): void
  /** With a line that says what each is for. */
  isExplained?: boolean
}

export function ModeField({value, onChange, isExplained}: Props) {
  const t = useUnitT()
  return (
    <Labelled required name="che_do" label={t('reminders.mode_label')}>
      {isExplained ? (
        <View role="radiogroup" aria-label={t('reminders.mode_label')} style={styles.rows}>
          {MODES.map(({id, labelKey, meaningKey}) => (
            <RadioRow
              key={id}
              label={t(labelKey)}
              meaning={t(meaningKey)}
              isChosen={id === value}
              onPress={() => onChange(id)}
            />
          ))}
        </View>
      ) : (
        <ChoiceChips
          choices={MODES.map(({id, labelKey}) => ({id, label: t(labelKey)}))}
          selectedId={value}
          onSelect={onChange}
        />
      )}
    </Labelled>
  )
}

const styles = StyleSheet.create({
  rows: {gap: space.s},
})
