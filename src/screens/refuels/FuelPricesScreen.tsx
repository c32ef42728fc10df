import type {NativeStackScreenProps} from '@react-navigation/native-stack'
import {useState} from 'react'
import {ScrollView, StyleSheet} from 'react-native'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import {useFuelPriceHistory, useFuelPrices} from '@/api/fuelPriceBoard'
import {useMarkets} from '@/api/markets'
import {useListedVehicle, useVehicles} from '@/api/vehicles'
import {useHeaderButton} from '@/components/buttons/HeaderButton'
import {Card} from '@/components/cards/Card'
import {Segments} from '@/components/choices/Segments'
import {formWide, space} from '@/components/look'
import {Page} from '@/components/page/Page'
import {Refresh} from '@/components/page/Refresh'
import {EmptyView} from '@/components/states/EmptyView'
import {ErrorView} from '@/components/states/ErrorView'
import {LoadingView} from '@/components/states/LoadingView'
import {NotLoaded} from '@/components/states/NotLoaded'
import {Text} from '@/components/Text'
import {useLang, useT} from '@/i18n'
import type {RootRoutes} from '@/navigation/routes'
import {countryName, hasFeature} from '@/region'
import {RegionScope, useActiveVehicle, useRegion, useVehicleRegionScope} from '@/stores/region'
import {groupsOf, latestEffectiveDate, pricedTypes} from './prices/currentPrices'
import {chartable, FuelHistoryChart} from './prices/FuelHistoryChart'
import {PriceGroup} from './prices/PriceGroup'

type Props = NativeStackScreenProps<RootRoutes, 'FuelPrices'>

export default function FuelPricesScreen({route, navigation}: Props) {
  const {isPending} = useVehicles()
  const active = useActiveVehicle()
  const vehicleId = (useListedVehicle(route.params?.vehicleId) ?? active)?.id
  const region = useVehicleRegionScope(vehicleId)

  useHeaderButton({
    icon: 'history',
    labelKey: 'refuels.title',
    onPress: () => navigation.navigate('RefuelsList', vehicleId ? {vehicleId} : undefined),
  })

  if (isPending) return <LoadingView />
  return (
    <RegionScope value={region}>
      {hasFeature('fuel_price_board', region) ? <PriceBoard vehicleId={vehicleId} /> : <NoBoard />}
    </RegionScope>
  )
}

function NoBoard() {
  const t = useT()
  return (
    <Page>
      <EmptyView
        icon="globe-asia"
        title={t('market.unsupported')}
        subtitle={t('market.unsupported_hint')}
      />
    </Page>
  )
}

function PriceBoard({vehicleId}: {vehicleId: number | undefined}) {
  const t = useT()
  const [tab, setTab] = useState<'current' | 'history'>('current')
  const isHistory = tab === 'history'
  const prices = useFuelPrices(vehicleId, true)
  const history = useFuelPriceHistory(vehicleId, isHistory)
  const rows = pricedTypes(prices.data ?? [])
  const subtitle = useSubtitle(latestEffectiveDate(rows))

  function refresh() {
    prices.refetch()
    if (isHistory) history.refetch()
  }

  const {bottom} = useSafeAreaInsets()
  if (prices.isLoading) return <LoadingView />
  return (
    <Page>
      <ScrollView
        contentContainerStyle={[styles.column, {paddingBottom: space.xxl + bottom}]}
        refreshControl={
          <Refresh
            refreshing={prices.isFetching || (isHistory && history.isFetching)}
            onRefresh={refresh}
          />
        }
      >
        <Text tone="quiet">{subtitle}</Text>
        <Segments
          choices={[
            {id: 'current', label: t('fuel_prices.tab_current')},
            {id: 'history', label: t('fuel_prices.tab_history')},
          ]}
          selectedId={tab}
          onSelect={id => setTab(id)}
        />
        {isHistory ? (
          <History query={history} />
        ) : prices.data ? (
          <CurrentPrices rows={rows} />
        ) : (
          <ErrorView message={t('common.error_load')} onRetry={prices.refetch} />
        )}
        <Text kind="small" tone="quiet" centred>
          {t('fuel_prices.source')}
        </Text>
      </ScrollView>
    </Page>
  )
}

/** Whose prices these are, and since when. */
function useSubtitle(date: string | null): string {
  const t = useT()
  const {country: code} = useRegion()
  const lang = useLang()
  const market = useMarkets().data?.selectable.find(one => one.code.toUpperCase() === code)
  const country = countryName(market, lang) || code
  return date
    ? t('fuel_prices.subtitle_with_date', {country, date})
    : t('fuel_prices.subtitle', {country})
}

function CurrentPrices({rows}: {rows: ReturnType<typeof pricedTypes>}) {
  const t = useT()
  const hasZones = rows.some(({gia_vung2}) => gia_vung2 != null)
  if (!rows.length) return <EmptyView icon="gas-pump" title={t('fuel_prices.no_current_data')} />
  return (
    <>
      {hasZones && (
        <Text kind="small" tone="quiet">
          {t('fuel_prices.zone_hint')}
        </Text>
      )}
      {groupsOf(rows).map(group => (
        <PriceGroup key={group.name} group={group} hasZones={hasZones} />
      ))}
    </>
  )
}

function History({query}: {query: ReturnType<typeof useFuelPriceHistory>}) {
  const t = useT()
  const {data, isError, refetch} = query
  if (!data) return <NotLoaded isError={isError} refetch={refetch} />
  const series = chartable(data)
  if (!series.length)
    return <EmptyView icon="chart-line" title={t('fuel_prices.no_history_data')} />
  return (
    <Card>
      <FuelHistoryChart series={series} labels={data.labels} />
    </Card>
  )
}

const styles = StyleSheet.create({
  column: {...formWide, flexGrow: 1, gap: space.m, padding: space.l},
})
