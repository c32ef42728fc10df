import type {UseQueryResult} from '@tanstack/react-query'
import type {ReactElement} from 'react'
import {ScrollView, StyleSheet, View} from 'react-native'
import {SafeAreaView} from 'react-native-safe-area-context'
import {
  useIncomingTransferRequests,
  useOutgoingTransferRequests,
  type VehicleTransferRequest,
} from '@/api/transfers'
import {contentWide, space} from '@/components/look'
import {Page} from '@/components/page/Page'
import {SectionTitle} from '@/components/page/SectionTitle'
import {TopBar} from '@/components/page/TopBar'
import {ErrorView} from '@/components/states/ErrorView'
import {Spinner} from '@/components/states/Spinner'
import {Text} from '@/components/Text'
import {type TextKey, useT} from '@/i18n'
import {IncomingRequestCard} from './transfer/IncomingRequestCard'
import {OutgoingRequestCard} from './transfer/OutgoingRequestCard'

/** Requests for a vehicle's history: those to the user, and the user's own. */
export default function VehicleTransferRequestsScreen() {
  const t = useT()
  return (
    <Page>
      <TopBar title={t('transfer.screen_title')} />
      <SafeAreaView edges={['left', 'right', 'bottom']} style={styles.fill}>
        <ScrollView contentContainerStyle={styles.column}>
          <Text tone="quiet">{t('transfer.screen_subtitle')}</Text>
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

type RequestsProps = {
  titleKey: TextKey
  emptyKey: TextKey
  query: UseQueryResult<VehicleTransferRequest[]>
  card(request: VehicleTransferRequest): ReactElement
}

function Requests({titleKey, emptyKey, query, card}: RequestsProps) {
  const t = useT()
  const {data, isPending, refetch} = query
  return (
    <View style={styles.section}>
      <SectionTitle>{t(titleKey)}</SectionTitle>
      {isPending ? (
        <Spinner style={styles.spinner} />
      ) : !data ? (
        // "Nobody has asked" would be wrong: it isn't known.
        <ErrorView message={t('common.error_load')} onRetry={refetch} />
      ) : data.length ? (
        data.map(request => <View key={request.id}>{card(request)}</View>)
      ) : (
        <Text tone="quiet">{t(emptyKey)}</Text>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  fill: {flex: 1},
  column: {...contentWide, gap: space.l, padding: space.l},
  section: {gap: space.s},
  spinner: {alignSelf: 'center', marginVertical: space.m},
})
