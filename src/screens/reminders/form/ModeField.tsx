import {StyleSheet, View} from 'react-native'
import type {ReminderMode} from '@/api/reminders'
import {ChoiceChips} from '@/components/ChoiceChips'
import {Labelled} from '@/components/form/Labelled'
import {Ground} from '@/components/Ground'
import {radius, space, tint, tintOn} from '@/components/look'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {type TextKey, useT} from '@/i18n'
import {useColors} from '@/stores/theme'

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
  const t = useT()
  return (
    <Labelled required name="che_do" label={t('reminders.mode_label')}>
      {isExplained ? (
        <View role="radiogroup" aria-label={t('reminders.mode_label')} style={styles.rows}>
          {MODES.map(({id, labelKey, meaningKey}) => (
            <ModeRow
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

type RowProps = {label: string; meaning: string; isChosen: boolean; onPress(): void}

function ModeRow({label, meaning, isChosen, onPress}: RowProps) {
  const {surface, border, primary, textSecondary} = useColors()
  return (
    <Touch role="radio" aria-checked={isChosen} onPress={onPress}>
      <Ground
        color={isChosen ? tintOn(surface, primary, 0.13) : surface}
        style={[styles.row, {borderColor: isChosen ? tint(primary, 0.4) : border}]}
      >
        <View style={[styles.ring, {borderColor: isChosen ? primary : textSecondary}]}>
          {isChosen && <View style={[styles.dot, {backgroundColor: primary}]} />}
        </View>
        <View style={styles.words}>
          <Text kind="strong">{label}</Text>
          <Text kind="small" tone="quiet">
            {meaning}
          </Text>
        </View>
      </Ground>
    </Touch>
  )
}

const styles = StyleSheet.create({
  rows: {gap: space.s},
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.m,
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderWidth: 1,
    borderRadius: radius.control,
  },
  ring: {
    width: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderRadius: radius.round,
  },
  dot: {width: 10, height: 10, borderRadius: radius.round},
  words: {flex: 1},
})
