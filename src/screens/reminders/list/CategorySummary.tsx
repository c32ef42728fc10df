import {useNavigation} from '@react-navigation/native'
import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {
  groupRemindersByCategory,
  REMINDER_CATEGORY_META,
  REMINDER_CATEGORY_ORDER,
  type Reminder,
  type ReminderCategory,
} from '@/api/reminders'
import {Card} from '@/components/cards/Card'
import {ChipRow} from '@/components/choices/Chip'
import {Dialog} from '@/components/dialogs/Dialog'
import {IconText} from '@/components/icons/IconText'
import {useTone} from '@/components/ink'
import {radius, space} from '@/components/look'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {useRegion, useUnitT} from '@/stores/region'
import {useColors} from '@/stores/theme'
import {reminderRemainingText, shortRemainingText, toneOf} from '../dueState'
import {ReminderRow} from '../ReminderRow'

type Props = {reminders: readonly Reminder[]; vehicleId: number}

/** The categories that have reminders, each with how far its most urgent one has run. */
export function CategorySummary({reminders, vehicleId}: Props) {
  const navigation = useNavigation()
  const [opened, open] = useState<ReminderCategory | null>(null)
  const groups = groupRemindersByCategory(reminders)

  function press(category: ReminderCategory) {
    const [only, another] = groups[category]
    if (!only || another) open(category)
    else navigation.navigate('EditReminder', {reminderId: only.id, vehicleId})
  }

  if (!reminders.length) return null
  return (
    <>
      <ChipRow toEdge>
        {REMINDER_CATEGORY_ORDER.map(category => (
          <CategorySummaryChip
            key={category}
            category={category}
            reminders={groups[category]}
            onPress={() => press(category)}
          />
        ))}
      </ChipRow>
      {opened && (
        <ReminderPicker
          reminders={groups[opened]}
          vehicleId={vehicleId}
          onClose={() => open(null)}
        />
      )}
    </>
  )
}

type ChipProps = {category: ReminderCategory; reminders: readonly Reminder[]; onPress(): void}

function CategorySummaryChip({category, reminders, onPress}: ChipProps) {
  const t = useT()
  const {textSecondary} = useColors()
  const {icon, labelKey} = REMINDER_CATEGORY_META[category]
  const unitT = useUnitT()
  const region = useRegion()
  const [first] = reminders
  if (!first) return null
  // What the bar's colour says, for those who don't see colours.
  const left = shortRemainingText(first, unitT, region)
  return (
    <Card onPress={onPress} style={styles.chip}>
      <IconText bold kind="small" icon={icon} iconColor={textSecondary}>
        {t(labelKey)} ({reminders.length})
      </IconText>
      <ReminderProgressBar reminder={first} />
      {left && (
        <Text kind="caption" tone={toneOf(first)}>
          {left}
        </Text>
      )}
    </Card>
  )
}

/** How far the current cycle has run; thinner while that isn't known. */
function ReminderProgressBar({reminder}: {reminder: Reminder}) {
  const {border} = useColors()
  const backgroundColor = useTone(toneOf(reminder))
  const {percent_elapsed: percent} = reminder
  const width = `${Math.min(100, Math.max(0, percent ?? 0))}%` as const
  return (
    <View style={[styles.track, percent == null && styles.thin, {backgroundColor: border}]}>
      <View style={[styles.fill, {width, backgroundColor}]} />
    </View>
  )
}

function ReminderPicker({reminders, vehicleId, onClose}: Props & {onClose(): void}) {
  const t = useUnitT()
  const region = useRegion()
  return (
    <Dialog title={t('reminders.category_picker_title')} onClose={onClose}>
      <View>
        {reminders.map(reminder => {
          const text = reminderRemainingText(reminder, t, region)
          return (
            <ReminderRow
              key={reminder.id}
              dotted
              reminder={reminder}
              vehicleId={vehicleId}
              remaining={text ? {text, tone: toneOf(reminder), bold: true} : null}
            />
          )
        })}
      </View>
    </Dialog>
  )
}

const styles = StyleSheet.create({
  chip: {minWidth: 100, gap: space.s, padding: space.m},
  track: {height: 6, borderRadius: radius.round, overflow: 'hidden'},
  thin: {height: 3},
  fill: {height: '100%', borderRadius: radius.round},
})
