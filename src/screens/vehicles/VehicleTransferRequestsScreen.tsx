import {useNavigation} from '@react-navigation/native'
import type {UseQueryResult} from '@tanstack/react-query'
import type {ReactElement} from 'react'
import {ActivityIndicator, ScrollView, StyleSheet, Text, View} from 'react-native'
import {SafeAreaView} from 'react-native-safe-area-context'
import {
  useIncomingTransferRequests,
  useOutgoingTransferRequests,
  type VehicleTransferRequest,
} from '@/api/vehicleTransfers'
import {ErrorView} from '@/components/ErrorView'
import {IconButton} from '@/components/IconButton'
import {useInk} from '@/components/ink'
import {contentWide, space, TOUCH, type} from '@/components/look'
import {Page} from '@/components/Page'
import {type TextKey, useT} from '@/i18n'
import {useColors} from '@/stores/theme'
import {IncomingRequestCard} from './transfer/IncomingRequestCard'
import {OutgoingRequestCard} from './transfer/OutgoingRequestCard'

/** Who asks for the history of one's vehicles, and whom one has asked. */
export default function VehicleTransferRequestsScreen() {
  const t = useT()
  const {textSecondary} = useInk()
  return (
    <Page>
      <SafeAreaView style={styles.fill}>
        <TopBar />
        <ScrollView contentContainerStyle={styles.column}>
          <Text style={[type.small, {color: textSecondary}]}>{t('transfer.screen_subtitle')}</Text>
          <Requests
            titleKey="transfer.section_incoming"
            emptyKey="transfer.no_incoming"
            query={useIncomingTransferRequests()}
            card={request => <IncomingRequestCard request={request} />}
          />
          <Requests
            titleKey="transfer.section_outgoing"
            emptyKey="transfer.no_outgoing"
            query={useOutgoingTransferRequests()}
            card={request => <OutgoingRequestCard request={request} />}
          />
        </ScrollView>
      </SafeAreaView>
    </Page>
  )
}

function TopBar() {
  const t = useT()
  const {text} = useColors()
  const navigation = useNavigation()
  return (
    <View style={styles.bar}>
      <IconButton
        icon="arrow-left"
        label={t('common.back')}
        color={text}
        onPress={() => navigation.goBack()}
      />
      <Text role="heading" style={[styles.title, {color: text}]}>
        {t('transfer.screen_title')}
      </Text>
      <View style={styles.balance} />
    </View>
  )
}

type RequestsProps = {
  titleKey: TextKey
  emptyKey: TextKey
  query: UseQueryResult<VehicleTransferRequest[]>
  card(request: VehicleTransferRequest): ReactElement
}

function Requests({titleKey, emptyKey, query, card}: RequestsProps) {
  const t = useT()
  const colors = useColors()
  const {textSecondary} = useInk()
  const {data, isPending, refetch} = query
  return (
    <View style={styles.section}>
      <Text role="heading" style={[type.heading, {color: colors.text}]}>
        {t(titleKey)}
      </Text>
      {isPending ? (
        <ActivityIndicator color={colors.primary} style={styles.spinner} />
      ) : !data ? (
        // "Nobody has asked" would be wrong: it isn't known.
        <ErrorView message={t('common.error_load')} onRetry={refetch} />
      ) : data.length ? (
        data.map(request => <View key={request.id}>{card(request)}</View>)
      ) : (
        <Text style={[type.body, {color: textSecondary}]}>{t(emptyKey)}</Text>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  fill: {flex: 1},
  bar: {flexDirection: 'row', alignItems: 'center', padding: space.xs},
  // As wide as the arrow, so that the title stands in the middle.
  balance: {width: TOUCH},
  title: {...type.heading, flex: 1, textAlign: 'center'},
  column: {...contentWide, gap: space.xl, padding: space.l},
  section: {gap: 10},
  spinner: {alignSelf: 'center', marginVertical: space.m},
})
