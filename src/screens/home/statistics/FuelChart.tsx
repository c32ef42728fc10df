import {useMemo} from 'react'
import {StyleSheet, View} from 'react-native'
import type {DashboardData} from '@/api/home'
import type {FuelTypeMeta} from '@/api/vehicleFacts'
import LineTrendChart, {hasEnoughDataToChart, onlyPoint} from '@/components/chart/LineTrendChart'
import {Chip} from '@/components/choices/Chip'
import {space} from '@/components/look'
import {Fold} from '@/components/page/Fold'
import {Text} from '@/components/Text'
import {type TextKey, useT} from '@/i18n'
import {ECONOMY_LABEL} from '@/region'
import {useFormat, useRegion} from '@/stores/region'
import {useColors} from '@/stores/theme'
import type {Choices} from '../opening'
import {consumptionPoints, costPoints} from './fuelSeries'

const TITLES: Record<FuelTypeMeta['key'], TextKey> = {
  xang: 'home.fuel_chart_toggle_xang',
  hybrid: 'home.fuel_chart_toggle_xang',
  dau: 'home.fuel_chart_toggle_dau',
  dien: 'home.fuel_chart_toggle_dien',
  khac: 'home.fuel_chart_toggle',
}

type ChartProps = {
  data: DashboardData
  choices: Choices
  choose(change: Partial<Choices>): void
}
type Props = ChartProps & {fuel: FuelTypeMeta['key']}

/** Folded away until somebody wants to see how it went over the last months. */
export function FuelChart({fuel, ...chart}: Props) {
  const t = useT()
  const {border} = useColors()
  return (
    <Fold
      startsOpen={chart.choices.isChartOpen}
      onToggle={isChartOpen => chart.choose({isChartOpen})}
      head={
        <Text kind="small" tone="quiet">
          {t(TITLES[fuel])}
        </Text>
      }
      style={[styles.section, {borderTopColor: border}]}
    >
      <Chart {...chart} />
    </Fold>
  )
}

function Chart({data, choices, choose}: ChartProps) {
  const t = useT()
  const {primary} = useColors()
  const region = useRegion()
  const {formatVND, formatNumber} = useFormat()
  const series = useMemo(
    () => ({cost: costPoints(data, region), consumption: consumptionPoints(data, region)}),
    [data, region],
  )
  const hasConsumption = series.consumption.length > 1
  // In its first month a vehicle has no line of costs yet.
  const hasChoice = hasConsumption && hasEnoughDataToChart(series.cost)
  const only = hasConsumption ? 'consumption' : 'cost'
  const shown = hasChoice ? choices.chartMetric : only
  const points = series[shown]
  const last = points.at(-1)
  const isCost = shown === 'cost'
  const chip = (chartMetric: Choices['chartMetric'], labelKey: TextKey) => (
    <Chip
      small
      label={t(labelKey)}
      selected={chartMetric === shown}
      onPress={() => choose({chartMetric})}
    />
  )
  return (
    <View style={styles.chart}>
      {hasChoice && (
        <View style={styles.metrics}>
          {chip('cost', 'home.fuel_chart_metric_cost')}
          {chip('consumption', 'home.fuel_chart_metric_consumption')}
        </View>
      )}
      <LineTrendChart
        key={shown}
        compact
        name={t(isCost ? 'home.fuel_chart_metric_cost' : 'home.fuel_chart_metric_consumption')}
        height={76}
        color={primary}
        points={points}
        // The money of all months is not that of the last one.
        headerLabel={isCost ? `${points[0]?.label} – ${last?.label}` : last?.label}
        summaryValue={isCost ? points.reduce((total, {value}) => total + value, 0) : last?.value}
        emptyText={onlyPoint(series.cost, formatVND)}
        valueFormatter={value =>
          isCost ? formatVND(value) : `${formatNumber(value, 1)} ${ECONOMY_LABEL[region.economy]}`
        }
      />
    </View>
  )
}

const styles = StyleSheet.create({
  section: {borderTopWidth: 1},
  chart: {gap: space.s, paddingHorizontal: space.l, paddingBottom: space.l},
  metrics: {flexDirection: 'row', justifyContent: 'center', gap: space.s},
})
