import {FlatList, StyleSheet, View} from 'react-native'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import {useVehicleHealth} from '@/api/health'
import {useObdDtcEvents, useRecentObdSessions} from '@/api/obd'
import {AdMobBanner} from '@/components/ads/AdMobBanner'
import {Icon} from '@/components/icons/Icon'
import {contentWide, space} from '@/components/look'
import {EmptyView} from '@/components/states/EmptyView'
import {ErrorView} from '@/components/states/ErrorView'
import {LoadingView} from '@/components/states/LoadingView'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {useLiveValues} from '@/services/obd/session/liveValues'
import {useObdSessionStore} from '@/stores/obdSession'
import {LogRepair} from '../cards/LogRepair'
import {CAN_DRIVE_LOOKS} from '../lookup/severity'
import {VerdictBox} from '../scan/VerdictBox'
import {LiveCode, OtherCode, StoredCode} from './rows'
import {useVehicleVerdict} from './useVehicleVerdict'

type Props = {
  vehicleId: number
  /** Begins with the codes that the car on the adapter reports now, or reported last. */
  showLive?: boolean
}

/** The trouble codes of a vehicle, as far as they were ever read from it. */
export function ObdDtcListContent({vehicleId, showLive = false}: Props) {
  const t = useT()
  const {bottom} = useSafeAreaInsets()
  const events = useObdDtcEvents(vehicleId)
  const drives = useRecentObdSessions(vehicleId)
  const health = useVehicleHealth(vehicleId)
  const {data: known = []} = events
  const sessions = drives.data?.data ?? []
  const {counting, hasToldCodes, ...told} = useVehicleVerdict(vehicleId, {codes: known, sessions})
  const {status, by} = told.verdict
  const codes = useLiveValues(state => state.codes)
  const isLive = showLive && codes.vehicleId === vehicleId
  const isLinked = useObdSessionStore(link => link.connected && (link.vehicleId ?? 0) === vehicleId)
  const read = isLive ? codes.confirmed.map(({code}) => code) : []
  // What a car that has told all its codes no longer has is gone, though the server may not know that yet.
  const hasTold = isLive && isLinked && codes.readAt !== null
  const stored = known.filter(({code}) => !hasTold || read.includes(code))
  // Once the link has ended, the car's codes are shown only until the server lists them too.
  const live = isLinked
    ? read
    : read.filter(code => !stored.some(event => event.code === code && !event.resolved_at))
  const listed = [...live, ...stored.map(({code}) => code)]
  const others = counting.filter(({info}) => !listed.includes(info.code))
  const hasRows = listed.length + others.length > 0
  const answers = [events, drives, health]
  const failure = answers.some(({isError}) => isError) && (
    <ErrorView
      message={t('common.error_load')}
      onRetry={() => {
        for (const answer of answers) answer.refetch()
      }}
    />
  )

  if (!hasRows) {
    const isTrouble = by === 'trouble' || by === 'cleared'
    if (!isTrouble && answers.some(({isLoading}) => isLoading)) return <LoadingView />
    if (!isTrouble && failure) return failure
    if (status === 'ok') return <NoCodes />
    if (by === 'unread') return <EmptyView icon="question-circle" title={t('obd.dtc_unread')} />
    return (
      <View style={styles.list}>
        <VerdictBox {...told} />
        {failure || <Text>{t(hasToldCodes ? 'obd.dtc_none' : 'obd.dtc_unread')}</Text>}
      </View>
    )
  }
  return (
    <FlatList
      data={[...live, ...others, ...stored]}
      keyExtractor={row => {
        if (typeof row === 'string') return `live-${row}`
        return 'info' in row ? row.info.code : String(row.id)
      }}
      renderItem={({item}) => {
        if (typeof item === 'string')
          return <LiveCode code={item} readAt={isLinked ? null : codes.readAt} />
        return 'info' in item ? <OtherCode code={item} /> : <StoredCode event={item} />
      }}
      contentContainerStyle={[styles.list, {paddingBottom: space.xl + bottom}]}
      ListHeaderComponent={
        <View style={styles.part}>
          <VerdictBox {...told}>
            {by === 'cleared' && vehicleId > 0 && <LogRepair vehicleId={vehicleId} />}
          </VerdictBox>
          <Text tone="quiet">{t('obd.dtc_list_hint')}</Text>
        </View>
      }
      ListFooterComponent={
        <View style={styles.part}>
          {!stored.length && !(isLinked && hasToldCodes) && failure}
          <Text kind="small" tone="quiet">
            {t('dtc.disclaimer')}
          </Text>
          {!showLive && <AdMobBanner />}
        </View>
      }
    />
  )
}

function NoCodes() {
  const t = useT()
  return (
    <View style={styles.none}>
      <Icon name="check-circle" size={32} color={CAN_DRIVE_LOOKS.yes.color} />
      <Text style={styles.centred}>{t('obd.dtc_list_empty')}</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  list: {...contentWide, padding: space.l, gap: space.m},
  part: {gap: space.m},
  none: {alignItems: 'center', gap: space.m, padding: space.xl, paddingTop: 48},
  centred: {maxWidth: 360, textAlign: 'center'},
})
