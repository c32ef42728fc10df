import {useNavigation} from '@react-navigation/native'
import dayjs from 'dayjs'
import {StyleSheet, View} from 'react-native'
import type {StoredObdSession} from '@/api/obd'
import {Card} from '@/components/cards/Card'
import {Chevron} from '@/components/icons/Chevron'
import {space} from '@/components/look'
import {Span, Text} from '@/components/Text'
import {useT} from '@/i18n'
import type {NamedVehicle} from '@/navigation/routes'
import {useDtcLookup} from '@/services/obd/troubleCodes'
import {useColors} from '@/stores/theme'
import {adapterOf} from '../ReportColumn'
import {inShort, ShortLines} from '../session/inShort'

type Props = NamedVehicle & {session: StoredObdSession}

/** A session in short: when it was, and what was wrong with the car. */
export function SessionCard({session, ...vehicle}: Props) {
  const t = useT()
  const navigation = useNavigation()
  const {textSecondary} = useColors()
  const lookup = useDtcLookup()
  const {connected_at, duration_seconds} = session
  const {color, lines} = inShort(session, lookup, t) ?? {
    color: textSecondary,
    lines: [{icon: 'question-circle' as const, color: textSecondary, text: t('common.no_data')}],
  }
  const length = t('obd.report_history_duration', {min: Math.round(duration_seconds / 60)})
  return (
    <Card
      onPress={() => navigation.navigate('ObdSessionDetail', {session, ...vehicle})}
      style={[styles.card, {borderLeftColor: color}]}
    >
      <View style={styles.words}>
        <Text kind="small" tone="quiet">
          <Span kind="strong" tone="plain">
            {dayjs(connected_at).format('HH:mm')}
          </Span>
          {`  ${adapterOf(session)} · ${length}`}
        </Text>
        <ShortLines lines={lines} />
      </View>
      <Chevron />
    </Card>
  )
}

const styles = StyleSheet.create({
  card: {flexDirection: 'row', alignItems: 'center', gap: space.m, borderLeftWidth: 3},
  words: {flex: 1, gap: space.xs},
})
