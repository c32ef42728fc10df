import {StyleSheet, View} from 'react-native'
import {useReminders} from '@/api/reminders'
import {ChoiceChips} from '@/components/ChoiceChips'
import {Input} from '@/components/form/Input'
import {Labelled} from '@/components/form/Labelled'
import {space, TOUCH} from '@/components/look'
import {useT} from '@/i18n'
import {takeSuggestion} from './reminderDraft'
import type {ReminderForm} from './useReminderForm'

type Props = {form: ReminderForm; hasSuggestions?: boolean}

/** What is to be done: typed, or taken from a suggestion with all that it knows. */
export function ItemField({form: {draft, change, vehicleId}, hasSuggestions}: Props) {
  const t = useT()
  const {data, isLoading} = useReminders(hasSuggestions ? vehicleId : undefined)
  const suggestions = data?.suggestions ?? []

  function take(item: string) {
    const suggestion = suggestions.find(({hang_muc}) => hang_muc === item)
    if (suggestion) change(newest => takeSuggestion(newest, suggestion))
  }

  return (
    <Labelled required name="hang_muc" label={t('reminders.item_label')}>
      <View style={styles.field}>
        {isLoading && <View style={styles.place} />}
        {suggestions.length > 0 && (
          <ChoiceChips
            choices={suggestions.map(({hang_muc, hang_muc_label}) => ({
              id: hang_muc,
              label: hang_muc_label || hang_muc,
            }))}
            selectedId={draft.item}
            onSelect={take}
          />
        )}
        <Input
          placeholder={t('reminders.item_placeholder')}
          value={draft.item}
          onChangeText={item => change({item})}
        />
      </View>
    </Labelled>
  )
}

const styles = StyleSheet.create({field: {gap: space.xs}, place: {height: TOUCH}})
