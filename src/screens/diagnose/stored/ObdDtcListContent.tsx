import {FlatList, StyleSheet, View} from 'react-native'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import {useObdDtcEvents} from '@/api/obd'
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
import {CAN_DRIVE_LOOKS} from '../lookup/severity'
import {LiveCode, StoredCode} from './rows'

type Props = {
  vehicleId: number
  /** Begins with the codes that the car on the adapter reports now, or reported last. */
  showLive?: boolean
}

/** The trouble codes of a vehicle, as far as they were ever read from it. */
export function ObdDtcListContent({vehicleId, showLive = false}: Props) {
  const t = useT()
  const {bottom} = useSafeAreaInsets()
  const {data: stored = [], isLoading, isError, refetch} = useObdDtcEvents(vehicleId)
  const codes = useLiveValues(state => state.codes)
  const isLive = showLive && codes.vehicleId === vehicleId
  const isLinked = useObdSessionStore(link => link.connected && (link.vehicleId ?? 0) === vehicleId)
  const read = isLive ? codes.confirmed.map(({code}) => code) : []
  // Once the link has ended, the car's codes are shown only until the server lists them too.
  const live = isLinked
    ? read
    : read.filter(code => !stored.some(event => event.code === code && !event.resolved_at))
  const hasRows = live.length + stored.length > 0
  const failure = isError && <ErrorView message={t('common.error_load')} onRetry={refetch} />

  if (!hasRows) {
    if (isLoading) return <LoadingView />
    if (failure) return failure
    const isTold = isLive ? codes.readAt !== null : !showLive && vehicleId !== 0
    if (!isTold) return <EmptyView icon="question-circle" title={t('obd.dtc_unread')} />
    return <NoCodes />
  }
  return (
    <FlatList
      data={[...live, ...stored]}
      keyExtractor={row => (typeof row === 'string' ? `live-${row}` : String(row.id))}
      renderItem={({item}) =>
        typeof item === 'string' ? (
          <LiveCode code={item} readAt={isLinked ? null : codes.readAt} />
        ) : (
          <StoredCode event={item} />
        )
      }
      contentContainerStyle={[styles.list, {paddingBottom: space.xl + bottom}]}
      ListHeaderComponent={<Text tone="quiet">{t('obd.dtc_list_hint')}</Text>}
      ListFooterComponent={
        <View style={styles.foot}>
          {!stored.length && failure}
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
  foot: {gap: space.m},
  none: {alignItems: 'center', gap: space.m, padding: space.xl, paddingTop: 48},
  centred: {maxWidth: 360, textAlign: 'center'},
})
