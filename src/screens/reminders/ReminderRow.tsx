import {useNavigation} from '@react-navigation/native'
import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native'
import {type Reminder, reminderName} from '@/api/reminders'
import {type Tone, useTone} from '@/components/ink'
import {radius, space} from '@/components/look'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {useColors} from '@/stores/theme'
import {toneOf} from './dueState'

type Props = {
  reminder: Reminder
  vehicleId: number
  remaining: {text: string; tone: Tone; bold: boolean} | null
  /** A dot in the colour of its state. */
  dotted?: boolean
  style?: StyleProp<ViewStyle>
}

/** One reminder of a short list; leads to its form. */
export function ReminderRow({reminder, vehicleId, remaining, dotted, style}: Props) {
  const {border} = useColors()
  const navigation = useNavigation()
  const dot = useTone(toneOf(reminder))
  const {id: reminderId} = reminder
  return (
    <Touch
      disabled={!reminderId}
      onPress={() => navigation.navigate('EditReminder', {reminderId, vehicleId})}
      style={[styles.row, {borderTopColor: border}, style]}
    >
      {dotted && <View style={[styles.dot, {backgroundColor: dot}]} />}
      <View style={styles.words}>
        <Text style={styles.name}>{reminderName(reminder)}</Text>
        {remaining && (
          <Text kind="small" tone={remaining.tone} bold={remaining.bold}>
            {remaining.text}
          </Text>
        )}
      </View>
    </Touch>
  )
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.m,
    paddingVertical: space.s,
    borderTopWidth: 1,
  },
  dot: {width: 10, height: 10, borderRadius: radius.round},
  words: {
    flex: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: space.m,
  },
  name: {flexGrow: 1, flexShrink: 1},
})
