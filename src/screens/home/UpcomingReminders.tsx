import {useNavigation} from '@react-navigation/native'
import {StyleSheet, View} from 'react-native'
import type {Reminder} from '@/api/reminders'
import {LinkButton} from '@/components/buttons/LinkButton'
import {Card} from '@/components/cards/Card'
import {radius, space} from '@/components/look'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {openReminders} from '@/navigation/tabs'
import {useRegion, useUnitT} from '@/stores/region'
import {useColors} from '@/stores/theme'
import {shortRemainingText} from '../reminders/dueState'
import {ReminderRow} from '../reminders/ReminderRow'

type Props = {reminders: readonly Reminder[]; vehicleId: number}

/** The other reminders that can't wait long; each leads to its form. */
export function UpcomingReminders({reminders, vehicleId}: Props) {
  const t = useT()
  const unitT = useUnitT()
  const region = useRegion()
  const navigation = useNavigation()
  const {primary} = useColors()
  return (
    <Card style={styles.card}>
      <View style={styles.head}>
        <View style={styles.title}>
          <View style={[styles.accent, {backgroundColor: primary}]} />
          <Text role="heading" kind="strong" style={styles.words}>
            {t('vehicles.upcoming_reminders')}
          </Text>
        </View>
        <LinkButton
          onward
          label={t('home.see_all')}
          onPress={() => openReminders(navigation, vehicleId)}
        />
      </View>
      {reminders.map((reminder, place) => (
        <ReminderRow
          key={reminder.id ?? place}
          reminder={reminder}
          vehicleId={vehicleId}
          remaining={{
            text: shortRemainingText(reminder, unitT, region) ?? '',
            tone: 'error',
            bold: true,
          }}
        />
      ))}
    </Card>
  )
}

const styles = StyleSheet.create({
  card: {paddingTop: space.s, paddingBottom: space.s},
  head: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: space.s},
  accent: {width: 3, height: 16, borderRadius: radius.round},
  title: {
    flexGrow: 1,
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.s,
  },
  words: {flexShrink: 1},
})
