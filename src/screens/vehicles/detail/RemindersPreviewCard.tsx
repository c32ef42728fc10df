import {useNavigation} from '@react-navigation/native'
import {StyleSheet} from 'react-native'
import {type Reminder, reminderName} from '@/api/reminders'
import {Card} from '@/components/Card'
import {Fold} from '@/components/Fold'
import {space} from '@/components/look'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {useT} from '@/i18n'
import {useColors} from '@/stores/theme'
import {remainingText} from './remainingText'

const SHOWN = 5

type Props = {reminders: readonly Reminder[]; vehicleId: number}

/** The vehicle's first reminders, each a way to its form. */
export function RemindersPreviewCard({reminders, vehicleId}: Props) {
  const t = useT()
  return (
    <Card style={styles.card}>
      <Fold head={<Text kind="strong">{t('vehicles.upcoming_reminders')}</Text>}>
        {reminders.slice(0, SHOWN).map((reminder, place) => (
          <Row key={reminder.id ?? place} reminder={reminder} vehicleId={vehicleId} />
        ))}
      </Fold>
    </Card>
  )
}

function Row({reminder, vehicleId}: {reminder: Reminder; vehicleId: number}) {
  const t = useT()
  const {border} = useColors()
  const navigation = useNavigation()
  const remaining = remainingText(reminder, t)
  const {id: reminderId} = reminder
  return (
    <Touch
      disabled={!reminderId}
      onPress={() => navigation.navigate('EditReminder', {reminderId, vehicleId})}
      style={[styles.row, {borderTopColor: border}]}
    >
      <Text style={styles.name}>{reminderName(reminder)}</Text>
      {remaining && (
        <Text kind="small" tone={remaining.tone} bold={remaining.bold}>
          {remaining.text}
        </Text>
      )}
    </Touch>
  )
}

const styles = StyleSheet.create({
  card: {padding: 0},
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: space.m,
    marginHorizontal: space.l,
    paddingVertical: space.s,
    borderTopWidth: 1,
  },
  name: {flexGrow: 1, flexShrink: 1},
})
