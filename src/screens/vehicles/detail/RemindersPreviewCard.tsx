import {useState} from 'react'
import {StyleSheet} from 'react-native'
import {type Reminder, reminderName} from '@/api/reminders'
import {Card} from '@/components/cards/Card'
import type {Tone} from '@/components/ink'
import {space} from '@/components/look'
import {Fold} from '@/components/page/Fold'
import {Span, Text} from '@/components/Text'
import {useT} from '@/i18n'
import {displayDate} from '@/region/day'
import {shortRemainingText, toneOf} from '@/screens/reminders/dueState'
import {ReminderRow} from '@/screens/reminders/ReminderRow'
import {useRegion, useUnitT} from '@/stores/region'

const SHOWN = 5

type Props = {reminders: readonly Reminder[]; vehicleId: number}

/** The vehicle's first reminders, each a way to its form. Folded away, they still tell the most pressing one. */
export function RemindersPreviewCard({reminders, vehicleId}: Props) {
  const t = useT()
  const unitT = useUnitT()
  const region = useRegion()
  const [isOpen, setOpen] = useState(false)
  const [worst] = reminders
  function remainingOf(reminder: Reminder) {
    const text = shortRemainingText(reminder, unitT, region)
    if (text) return {text, tone: toneOf(reminder), bold: true}
    const date = displayDate(reminder.due_date)
    return date ? {text: date, tone: 'quiet' as const, bold: false} : null
  }
  return (
    <Card style={styles.card}>
      <Fold
        onToggle={setOpen}
        head={
          <>
            <Text kind="strong">{t('vehicles.upcoming_reminders')}</Text>
            {!isOpen && worst && <Summary name={reminderName(worst)} {...remainingOf(worst)} />}
          </>
        }
      >
        {reminders.slice(0, SHOWN).map((reminder, place) => (
          <ReminderRow
            key={reminder.id ?? place}
            reminder={reminder}
            vehicleId={vehicleId}
            remaining={remainingOf(reminder)}
            style={styles.row}
          />
        ))}
      </Fold>
    </Card>
  )
}

type SummaryProps = {name: string; text?: string; tone?: Tone; bold?: boolean}

const Summary = ({name, text, ...look}: SummaryProps) => (
  <Text kind="small" tone="quiet">
    {name}
    {text && (
      <>
        {' · '}
        <Span {...look}>{text}</Span>
      </>
    )}
  </Text>
)

const styles = StyleSheet.create({card: {padding: 0}, row: {marginHorizontal: space.l}})
