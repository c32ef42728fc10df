import {useNavigation} from '@react-navigation/native'
import {Pressable, StyleSheet, Text} from 'react-native'
import {type Reminder, reminderName} from '@/api/reminders'
import {Fold} from '@/components/Fold'
import {useInk} from '@/components/ink'
import {radius, space, TOUCH, type} from '@/components/look'
import {useT} from '@/i18n'
import {useColors} from '@/stores/theme'
import {remainingText} from './remainingText'

const SHOWN = 5

type Props = {reminders: readonly Reminder[]; vehicleId: number}

/** The vehicle's first reminders, each a way to its form. */
export function RemindersPreviewCard({reminders, vehicleId}: Props) {
  const t = useT()
  const colors = useColors()
  return (
    <Fold
      style={[styles.card, {backgroundColor: colors.surface, borderColor: colors.border}]}
      head={
        <Text style={[type.strong, {color: colors.text}]}>{t('vehicles.upcoming_reminders')}</Text>
      }
    >
      {reminders.slice(0, SHOWN).map((reminder, place) => (
        <Row key={reminder.id ?? place} reminder={reminder} vehicleId={vehicleId} />
      ))}
    </Fold>
  )
}

function Row({reminder, vehicleId}: {reminder: Reminder; vehicleId: number}) {
  const t = useT()
  const colors = useColors()
  const navigation = useNavigation()
  const remaining = remainingText(reminder, t, useInk())
  const {id: reminderId} = reminder
  return (
    <Pressable
      role="button"
      disabled={!reminderId}
      onPress={() => navigation.navigate('EditReminder', {reminderId, vehicleId})}
      style={({pressed}) => [
        styles.row,
        {borderTopColor: colors.border},
        pressed && styles.pressed,
      ]}
    >
      <Text style={[styles.name, {color: colors.text}]}>{reminderName(reminder)}</Text>
      {remaining && (
        <Text style={[type.small, remaining.bold && styles.bold, {color: remaining.color}]}>
          {remaining.text}
        </Text>
      )}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  card: {borderWidth: 1, borderRadius: radius.m},
  row: {
    minHeight: TOUCH,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.m,
    marginHorizontal: space.l,
    paddingVertical: space.s,
    borderTopWidth: 1,
  },
  pressed: {opacity: 0.6},
  name: {...type.small, flex: 1},
  bold: {fontWeight: '700'},
})
