import {useNavigation} from '@react-navigation/native'
import {StyleSheet, View} from 'react-native'
import type {DtcEvent} from '@/api/obd'
import {Card} from '@/components/cards/Card'
import {Chevron} from '@/components/icons/Chevron'
import {space} from '@/components/look'
import {Text} from '@/components/Text'
import {useLang, useT} from '@/i18n'
import {displayMoment} from '@/region/day'
import {elm327} from '@/services/obd/elm327'
import {useLiveValues} from '@/services/obd/session/liveValues'
import {type DtcInfo, getDtcDisplayTitle, useDtcLookup} from '@/services/obd/troubleCodes'
import {useColors} from '@/stores/theme'
import {SEVERITY_COLORS} from '../lookup/severity'
import type {CountingCode} from './useVehicleVerdict'

type LiveProps = {
  code: string
  /** When the car last reported it; null while it does. */
  readAt: number | null
}

/** What the car on the adapter reports, explained by the phone itself. */
export function LiveCode({code, readAt}: LiveProps) {
  const t = useT()
  const {make} = elm327.getActiveVehicleMakeModel()
  const lookup = useDtcLookup()
  const info = lookup?.lookupDtcOfflineForMake(code, make)
  return (
    <Row
      code={code}
      severity={info?.severity ?? 'warn'}
      info={info}
      // Until the tables of codes have loaded, there is no title to show.
      isUnread={!lookup}
      badge={readAt === null ? `· ${t('obd.dtc_live_badge')}` : undefined}
      note={readAt === null ? undefined : displayMoment(readAt)}
    />
  )
}

/** What counts although the server doesn't list it, such as a code that was cleared but not repaired. */
export function OtherCode({code: {info, state}}: {code: CountingCode}) {
  const t = useT()
  const isUnread = !useDtcLookup()
  const isPending = useLiveValues(({codes}) => codes.pending.some(({code}) => code === info.code))
  const kind = state ?? (isPending ? 'pending' : undefined)
  return (
    <Row
      code={info.code}
      severity={info.severity ?? 'warn'}
      info={info}
      isUnread={isUnread && !info.known}
      note={kind && t(`obd.dtc_${kind}`)}
    />
  )
}

/** What the server keeps of an earlier drive, in its own words. */
export const StoredCode = ({event: {code, severity, dtc, detected_at}}: {event: DtcEvent}) => (
  <Row code={code} severity={severity} info={dtc} note={displayMoment(detected_at)} />
)

type Props = {
  code: string
  severity: DtcEvent['severity']
  info: DtcInfo | undefined
  isUnread?: boolean
  /** Beside the code. */
  badge?: string
  /** Below it all. */
  note?: string
}

function Row({code, severity, info, isUnread, badge, note}: Props) {
  const t = useT()
  const lang = useLang()
  const navigation = useNavigation()
  const {border} = useColors()
  // Later versions of the server may know other severities.
  const color: string | undefined = SEVERITY_COLORS[severity]
  const unknown = t('obd.dtc_list_unknown')
  return (
    <Card
      onPress={() => navigation.navigate('DtcLookup', {code})}
      style={[styles.row, {borderLeftColor: color ?? border}]}
    >
      <View style={styles.words}>
        <View style={styles.first}>
          <Text kind="heading">{code}</Text>
          <Text bold kind="small" tone="quiet" color={color}>
            {color ? t(`dtc.severity_${severity}`) : severity}
          </Text>
          {badge && (
            <Text kind="small" tone="quiet">
              {badge}
            </Text>
          )}
        </View>
        <Text numberOfLines={2}>
          {!isUnread && (info?.known ? getDtcDisplayTitle(info, lang, unknown) : unknown)}
        </Text>
        {note && (
          <Text kind="small" tone="quiet">
            {note}
          </Text>
        )}
      </View>
      <Chevron />
    </Card>
  )
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', gap: space.m, borderLeftWidth: 4},
  words: {flex: 1, gap: 2},
  first: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: space.s},
})
