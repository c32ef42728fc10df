import {useState} from 'react'
import {StyleSheet} from 'react-native'
import {type TripPeriod, useGpsTripPeriodStats} from '@/api/trips'
import {Card} from '@/components/cards/Card'
import LineTrendChart, {onlyPoint} from '@/components/chart/LineTrendChart'
import {Segments} from '@/components/choices/Segments'
import {space} from '@/components/look'
import {ErrorView} from '@/components/states/ErrorView'
import {useT} from '@/i18n'
import {formatNumber} from '@/region'
import {useColors} from '@/stores/theme'

const PERIODS = ['week', 'month', 'year'] as const satisfies TripPeriod[]

/** How far the vehicle went, period by period. */
export function PeriodCard({vehicleId}: {vehicleId: number}) {
  const t = useT()
  const {primary} = useColors()
  const [period, setPeriod] = useState<TripPeriod>('week')
  const {data = [], isLoading, isLoadingError, refetch} = useGpsTripPeriodStats(vehicleId, period)
  const points = data.map(({label, distance_km}) => ({label, value: distance_km}))
  const running = points.at(-1)
  const inKm = (km: number) => `${formatNumber(km, 1)} km`
  return (
    <Card style={styles.card}>
      <Segments
        choices={PERIODS.map(id => ({id, label: t(`gps_trips.period_${id}`)}))}
        selectedId={period}
        onSelect={id => setPeriod(id)}
      />
      {isLoadingError ? (
        <ErrorView message={t('common.error_load')} onRetry={refetch} />
      ) : (
        <LineTrendChart
          points={points}
          color={primary}
          valueFormatter={inKm}
          headerLabel={running?.label ?? t('gps_trips.period_distance_trend')}
          summaryValue={running?.value}
          emptyText={onlyPoint(points, inKm) ?? t('gps_trips.distance_trend_empty')}
          isLoading={isLoading}
          tapHint={t('common.chart_tap_hint')}
        />
      )}
    </Card>
  )
}

const styles = StyleSheet.create({card: {gap: space.m}})
