import {StyleSheet, View} from 'react-native'
import {isDue, type Reminder, reminderName} from '@/api/reminders'
import {CloseButton} from '@/components/buttons/CloseButton'
import {GradientCard} from '@/components/cards/GradientCard'
import {Icon} from '@/components/icons/Icon'
import {radius, space, tint} from '@/components/look'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {useT} from '@/i18n'
import {useRegion, useUnitT} from '@/stores/region'
import {useColors} from '@/stores/theme'
import {shortRemainingText} from '../reminders/dueState'

type Props = {reminder: Reminder; onPress(): void; onClose(): void}

/** The one thing about the vehicle that can't wait. */
export function ReminderHighlight({reminder, onPress, onClose}: Props) {
  const t = useT()
  const unitT = useUnitT()
  const region = useRegion()
  const {warning} = useColors()
  const looks = isDue(reminder) ? DUE : {...SOON, edge: warning, icon: warning}
  return (
    <GradientCard shade={looks.shade} style={[styles.card, {borderColor: looks.edge}]}>
      <Touch onPress={onPress} style={styles.row}>
        <View style={[styles.mark, {backgroundColor: tint(looks.icon, 0.18)}]}>
          <Icon name="exclamation-triangle" size={16} color={looks.icon} />
        </View>
        <View style={styles.words}>
          <Text bold kind="tiny" color={looks.icon} style={styles.label}>
            {t('home.highlight')}
          </Text>
          <View style={styles.what}>
            <Text bold color="#ffffff">
              {reminderName(reminder)}
            </Text>
            <Text color="#cbd5e1">{shortRemainingText(reminder, unitT, region)}</Text>
          </View>
        </View>
      </Touch>
      <CloseButton
        of={`${t('home.highlight')}, ${reminderName(reminder)}`}
        color="#cbd5e1"
        onPress={onClose}
      />
    </GradientCard>
  )
}

const DUE = {shade: ['#991b1b', '#7f1d1d'], edge: '#ef4444', icon: '#fca5a5'} as const
const SOON = {shade: ['#334155', '#1e293b']} as const

const styles = StyleSheet.create({
  card: {flexDirection: 'row', alignItems: 'center', borderWidth: 1},
  row: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-start',
    gap: space.m,
    paddingVertical: space.s,
    paddingLeft: space.l,
  },
  mark: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
  },
  words: {flex: 1},
  label: {letterSpacing: 1},
  what: {flexDirection: 'row', flexWrap: 'wrap', columnGap: space.s},
})
