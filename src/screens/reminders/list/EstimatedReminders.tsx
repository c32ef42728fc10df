import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {
  newestReminders,
  type Reminder,
  reminderName,
  useConfirmAllReminders,
  useDeleteReminder,
  useReminders,
} from '@/api/reminders'
import {Button} from '@/components/buttons/Button'
import {Card} from '@/components/cards/Card'
import {showRefusal, tell} from '@/components/dialogs/dialogs'
import {showSuccess} from '@/components/form/SuccessPulse'
import {Icon} from '@/components/icons/Icon'
import {space} from '@/components/look'
import {Fold} from '@/components/page/Fold'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {useT} from '@/i18n'
import {useColors} from '@/stores/theme'

type Props = {reminders: readonly Reminder[]; vehicleId: number}

/** Reminders that the server guessed: the ticked ones begin to remind, the others go. */
export function EstimatedReminders({reminders, vehicleId}: Props) {
  const t = useT()
  const [unticked, setUnticked] = useState<readonly number[]>([])
  const {settle, isSettling} = useSettling(vehicleId)
  if (!reminders.length) return null

  const idsOf = (ticked: boolean) =>
    reminders.map(({id}) => id).filter(id => unticked.includes(id) !== ticked)
  const kept = idsOf(true)
  const flip = (id: number) =>
    setUnticked(unticked.includes(id) ? unticked.filter(other => other !== id) : [...unticked, id])

  async function confirm() {
    if (await settle(kept, idsOf(false))) setUnticked([])
  }

  return (
    <Card style={styles.card}>
      {/* Folded, since below stands what is due. Nobody confirms what he hasn't seen. */}
      <Fold
        head={
          <>
            <Text kind="strong">{t('reminders.confirm_all_title', {n: reminders.length})}</Text>
            <Text kind="small" tone="quiet">
              {t('reminders.confirm_all_desc')}
            </Text>
          </>
        }
      >
        {reminders.map(reminder => (
          <Tick
            key={reminder.id}
            label={reminderName(reminder)}
            isTicked={kept.includes(reminder.id)}
            onPress={() => flip(reminder.id)}
          />
        ))}
        <Button
          small
          label={
            kept.length
              ? t('reminders.confirm_selected_button', {n: kept.length})
              : t('reminders.confirm_none_button')
          }
          busy={isSettling}
          onPress={confirm}
          style={styles.confirm}
        />
      </Fold>
    </Card>
  )
}

function useSettling(vehicleId: number) {
  const {mutateAsync: confirmAll} = useConfirmAllReminders()
  const {mutateAsync: remove} = useDeleteReminder()
  const {refetch} = useReminders(vehicleId)
  const [isSettling, setSettling] = useState(false)

  /** Leaves those that another phone has confirmed since. */
  async function drop(ids: number[]) {
    const known = (await newestReminders(vehicleId)).filter(({id}) => ids.includes(id))
    const estimates = known.filter(({cho_xac_nhan}) => cho_xac_nhan)
    await Promise.all(estimates.map(({id}) => remove(id)))
    if (estimates.length < known.length) tell('common.notice', 'reminders.confirmed_elsewhere')
  }

  /** Answers whether all of it could be saved. */
  async function settle(kept: number[], dropped: number[]): Promise<boolean> {
    setSettling(true)
    const results = await Promise.allSettled([
      kept.length && confirmAll({vehicleId, ids: kept}),
      dropped.length && drop(dropped),
    ])
    const failure = results.find(({status}) => status === 'rejected')
    if (failure)
      showRefusal((failure as PromiseRejectedResult).reason, 'reminders.error_load_failed')
    // Until the list has loaded again, it still holds the reminders that were just settled.
    else await refetch({cancelRefetch: false})
    setSettling(false)
    if (!failure) showSuccess()
    return !failure
  }
  return {settle, isSettling}
}

type TickProps = {label: string; isTicked: boolean; onPress(): void}

function Tick({label, isTicked, onPress}: TickProps) {
  const {primary, primaryText, textSecondary} = useColors()
  return (
    <Touch role="checkbox" aria-checked={isTicked} onPress={onPress} style={styles.target}>
      <View
        style={[
          styles.tick,
          isTicked
            ? {backgroundColor: primary, borderColor: primary}
            : {borderColor: textSecondary},
        ]}
      >
        {isTicked && <Icon name="check" size={12} color={primaryText} />}
      </View>
      <Text style={styles.label}>{label}</Text>
    </Touch>
  )
}

const styles = StyleSheet.create({
  card: {padding: 0},
  target: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-start',
    gap: space.m,
    marginHorizontal: space.l,
  },
  tick: {
    width: 22,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderRadius: 6,
  },
  label: {flexShrink: 1},
  confirm: {alignSelf: 'flex-start', margin: space.l, marginTop: space.s},
})
