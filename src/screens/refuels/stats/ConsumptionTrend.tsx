import {useMemo} from 'react'
import type {Refuel} from '@/api/refuels'
import {Card} from '@/components/cards/Card'
import LineTrendChart, {type ChartPoint} from '@/components/chart/LineTrendChart'
import {useT} from '@/i18n'
import {ECONOMY_LABEL, formatNumber, l100ToEconomy, type RegionProfile} from '@/region'
import {shortDay} from '@/region/day'
import {useRegion} from '@/stores/region'
import {useColors} from '@/stores/theme'
import {consumptionOf} from '../amounts'

export function ConsumptionTrend({refuels}: {refuels: readonly Refuel[]}) {
  const t = useT()
  const {primary} = useColors()
  const region = useRegion()
  const {economy} = region
  const points = useMemo(() => trendOf(refuels, economy), [refuels, economy])
  if (points.length < 2) return null
  return (
    <Card>
      <LineTrendChart
        compact
        height={76}
        points={points}
        color={primary}
        headerLabel={t('refuels.consumption_trend')}
        valueFormatter={value => `${formatNumber(value, 1, region)} ${ECONOMY_LABEL[economy]}`}
      />
    </Card>
  )
}

const MOST_POINTS = 12

/** The latest refuels that surely tell a consumption, oldest first. The log itself starts with the newest. */
export function trendOf(
  refuels: readonly Refuel[],
  economy: RegionProfile['economy'],
): ChartPoint[] {
  return refuels
    .flatMap(refuel => {
      const value = l100ToEconomy(consumptionOf(refuel), economy)
      return value === null || refuel.l100km_estimated ? [] : {day: refuel.ngay.slice(0, 10), value}
    })
    .reverse()
    .sort((one, other) => (one.day < other.day ? -1 : Number(one.day > other.day)))
    .slice(-MOST_POINTS)
    .map(({day, value}) => ({label: shortDay(day), value}))
}
