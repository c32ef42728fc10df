import type {NativeStackScreenProps} from '@react-navigation/native-stack'
import {useLayoutEffect, useState} from 'react'
import {ScrollView, StyleSheet, Text} from 'react-native'
import {useFuelPriceHistory, useFuelPrices} from '@/api/fuelPriceBoard'
import {useMarkets} from '@/api/markets'
import {useListedVehicle, useVehicles} from '@/api/vehicles'
import {Card} from '@/components/Card'
import {EmptyView} from '@/components/EmptyView'
import {HeaderButton} from '@/components/HeaderButton'
import {LoadFailed} from '@/components/LoadFailed'
import {LoadingView} from '@/components/LoadingView'
import {formWide, space, type} from '@/components/look'
import {Page} from '@/components/Page'
import {Refresh} from '@/components/Refresh'
import {Segments} from '@/components/Segments'
import {useLang, useT} from '@/i18n'
import type {RootRoutes} from '@/navigation/routes'
import {countryName, hasFeature, type RegionProfile} from '@/region'
import {useActiveVehicle, useVehicleRegionScope} from '@/stores/region'
import {useColors} from '@/stores/theme'
import {groupsOf, latestEffectiveDate, pricedTypes} from './prices/currentPrices'
import {chartable, FuelHistoryChart} from './prices/FuelHistoryChart'
import {PriceGroup} from './prices/PriceGroup'

type Props = NativeStackScreenProps<RootRoutes, 'FuelPrices'>

export default function FuelPricesScreen({route, navigation}: Props) {
  const {isPending} = useVehicles()
  const active = useActiveVehicle()
  const vehicleId = (useListedVehicle(route.params?.vehicleId) ?? active)?.id
  const region = useVehicleRegionScope(vehicleId)

  useLayoutEffect(
    () =>
      navigation.setOptions({
        headerRight: () => (
          <HeaderButton
            icon="history"
            labelKey="refuels.title"
            onPress={() => navigation.navigate('RefuelsList', vehicleId ? {vehicleId} : undefined)}
          />
        ),
      }),
    [navigation, vehicleId],
  )

  if (isPending) return <LoadingView />
  return hasFeature('fuel_price_board', region) ? (
    <PriceBoard vehicleId={vehicleId} region={region} />
  ) : (
    <NoBoard />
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

type BoardProps = {vehicleId: number | undefined; region: RegionProfile}

function PriceBoard({vehicleId, region}: BoardProps) {
  const t = useT()
  const {textSecondary} = useColors()
  const [tab, setTab] = useState<'current' | 'history'>('current')
  const isHistory = tab === 'history'
  const prices = useFuelPrices(vehicleId, true)
  const history = useFuelPriceHistory(vehicleId, isHistory)
  const rows = pricedTypes(prices.data ?? [])
  const subtitle = useSubtitle(region, latestEffectiveDate(rows))

  function refresh() {
    prices.refetch()
    if (isHistory) history.refetch()
  }

  if (prices.isLoading) return <LoadingView />
  return (
    <Page>
      <ScrollView
        contentContainerStyle={styles.column}
        refreshControl={
          <Refresh
            refreshing={prices.isFetching || (isHistory && history.isFetching)}
            onRefresh={refresh}
          />
        }
      >
        <Text style={[type.small, {color: textSecondary}]}>{subtitle}</Text>
        <Segments
          choices={[
            {id: 'current', label: t('fuel_prices.tab_current')},
            {id: 'history', label: t('fuel_prices.tab_history')},
          ]}
          selectedId={tab}
          onSelect={id => setTab(id)}
        />
        {isHistory ? (
          <History query={history} region={region} />
        ) : prices.data ? (
          <CurrentPrices rows={rows} region={region} />
        ) : (
          <LoadFailed onRetry={prices.refetch} />
        )}
        <Text style={[styles.source, {color: textSecondary}]}>{t('fuel_prices.source')}</Text>
      </ScrollView>
    </Page>
  )
}

/** Whose prices these are, and since when. */
function useSubtitle({country: code}: RegionProfile, date: string | null): string {
  const t = useT()
  const lang = useLang()
  const market = useMarkets().data?.selectable.find(one => one.code.toUpperCase() === code)
  const country = countryName(market, lang) || code
  return date
    ? t('fuel_prices.subtitle_with_date', {country, date})
    : t('fuel_prices.subtitle', {country})
}

type CurrentProps = {rows: ReturnType<typeof pricedTypes>; region: RegionProfile}

function CurrentPrices({rows, region}: CurrentProps) {
  const t = useT()
  const {textSecondary} = useColors()
  const hasZones = rows.some(({gia_vung2}) => gia_vung2 != null)
  if (!rows.length) return <EmptyView icon="gas-pump" title={t('fuel_prices.no_current_data')} />
  return (
    <>
      {hasZones && (
        <Text style={[type.small, {color: textSecondary}]}>{t('fuel_prices.zone_hint')}</Text>
      )}
      {groupsOf(rows).map(group => (
        <PriceGroup key={group.name} group={group} hasZones={hasZones} region={region} />
      ))}
    </>
  )
}

type HistoryProps = {query: ReturnType<typeof useFuelPriceHistory>; region: RegionProfile}

function History({query: {data, isFetching, refetch}, region}: HistoryProps) {
  const t = useT()
  if (!data) return isFetching ? <LoadingView /> : <LoadFailed onRetry={refetch} />
  const series = chartable(data)
  if (!series.length)
    return <EmptyView icon="chart-line" title={t('fuel_prices.no_history_data')} />
  return (
    <Card>
      <FuelHistoryChart series={series} labels={data.labels} region={region} />
    </Card>
  )
}

const styles = StyleSheet.create({
  column: {...formWide, flexGrow: 1, gap: space.m, padding: space.l, paddingBottom: space.xxl},
  source: {...type.caption, textAlign: 'center'},
})
