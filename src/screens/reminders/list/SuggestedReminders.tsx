import {useNavigation} from '@react-navigation/native'
import {StyleSheet, View} from 'react-native'
import type {ReminderSuggestion} from '@/api/reminders'
import {Card} from '@/components/cards/Card'
import {LineIcon} from '@/components/icons/LineIcon'
import {space} from '@/components/look'
import {Fold} from '@/components/page/Fold'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {useT} from '@/i18n'
import {useRegion, useUnitT} from '@/stores/region'
import {useColors} from '@/stores/theme'
import {cycleText} from '../dueState'

type Props = {suggestions: readonly ReminderSuggestion[]; vehicleId: number}

/** What else the vehicle could be reminded of; each opens the form, filled in. */
export function SuggestedReminders({suggestions, vehicleId}: Props) {
  const t = useT()
  const navigation = useNavigation()
  if (!suggestions.length) return null
  return (
    <Card style={styles.card}>
      <Fold
        head={
          <Text kind="strong">
            {t('reminders.suggest_more')} ({suggestions.length})
          </Text>
        }
      >
        {suggestions.map(suggestion => (
          <Row
            key={suggestion.hang_muc}
            suggestion={suggestion}
            onPress={() => navigation.navigate('AddReminder', {vehicleId, ...suggestion})}
          />
        ))}
      </Fold>
    </Card>
  )
}

function Row({suggestion, onPress}: {suggestion: ReminderSuggestion; onPress(): void}) {
  const t = useUnitT()
  const region = useRegion()
  const {border, primary} = useColors()
  const cycle = cycleText(suggestion, t, region)
  const {hang_muc, hang_muc_label, anchor, desc} = suggestion
  return (
    <Touch onPress={onPress} style={[styles.row, {borderTopColor: border}]}>
      <LineIcon name="plus" size={13} color={primary} />
      <View style={styles.words}>
        <Text>{hang_muc_label || hang_muc}</Text>
        {cycle && (
          <Text kind="small" tone="primary">
            {cycle}
          </Text>
        )}
        {[anchor, desc].map(
          line =>
            !!line && (
              <Text key={line} kind="small" tone="quiet">
                {line}
              </Text>
            ),
        )}
      </View>
    </Touch>
  )
}

const styles = StyleSheet.create({
  card: {padding: 0},
  row: {
    flexDirection: 'row',
    justifyContent: 'flex-start',
    gap: space.m,
    marginHorizontal: space.l,
    paddingVertical: space.m,
    borderTopWidth: 1,
  },
  words: {flex: 1},
})
