import type {YearReport} from '@/api/yearReport'
import {useFuelT} from '@/components/fuelWords'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {DISTANCE_LABEL, formatShort, NO_VALUE} from '@/region'
import {useFormat, useRegion} from '@/stores/region'
import {useColors} from '@/stores/theme'
import {CardRows, fmtNum, SectionCard} from '../reportCards'

const MOST = 3

export function CostliestMonths({costs}: Pick<YearReport, 'costs'>) {
  const t = useT()
  const {formatVND} = useFormat()
  // Months without any spending, such as those to come, cost nothing.
  const costliest = costs
    .filter(({value}) => value > 0)
    .sort((one, other) => other.value - one.value)
    .slice(0, MOST)
  if (!costliest.length) return null
  return (
    <SectionCard title={t('reports.top_spending_month')}>
      <CardRows
        rows={costliest.map(({month, value}) => ({
          label: t('reports.month_label', {n: month ?? ''}),
          value: formatVND(value),
        }))}
      />
    </SectionCard>
  )
}

export function Stations({stations}: Pick<YearReport, 'stations'>) {
  const t = useT()
  const {formatVND} = useFormat()
  if (!stations.length) return null
  return (
    <SectionCard title={t('year_review.top_station')}>
      <CardRows
        rows={stations.slice(0, MOST).map(({name, visits, amount}, index) => ({
          label: name ?? t('reports.station_fallback', {n: index + 1}),
          value:
            [
              visits != null && t('reports.times_count', {count: fmtNum(visits)}),
              amount != null && formatVND(amount),
            ]
              .filter(Boolean)
              .join(' · ') || NO_VALUE,
        }))}
      />
    </SectionCard>
  )
}

export function Forecast({forecast, year}: Pick<YearReport, 'forecast'> & {year: number}) {
  const t = useFuelT()
  const {formatVND} = useFormat()
  const {primary} = useColors()
  if (forecast?.total == null) return null
  const {total, fuel, service, elapsed} = forecast
  return (
    <SectionCard title={t('reports.forecast_title', {year})}>
      {elapsed != null && (
        <Text kind="small" tone="quiet">
          {t('reports.forecast_note', {pct: formatShort(Number(elapsed), 1)})}
        </Text>
      )}
      <CardRows
        rows={[
          {label: t('reports.forecast_total'), value: `~${formatVND(total)}`, valueColor: primary},
          fuel != null && {label: t('reports.forecast_fuel'), value: `~${formatVND(fuel)}`},
          service != null && {
            label: t('reports.forecast_service'),
            value: `~${formatVND(service)}`,
          },
        ]}
      />
    </SectionCard>
  )
}

type OwnershipProps = Pick<YearReport, 'ownership'> & {onRefuels(): void; onServices(): void}

/** What the vehicle has cost since the first record. */
export function Ownership({ownership, onRefuels, onServices}: OwnershipProps) {
  const t = useFuelT()
  const {formatCostPerDistance, formatVND, formatKm} = useFormat()
  const {distance} = useRegion()
  const {primary} = useColors()
  if (!ownership) return null
  const {total, fuel, service, perKm, km} = ownership
  const unit = DISTANCE_LABEL[distance]
  return (
    <SectionCard title={t('reports.tco_title')}>
      <CardRows
        rows={[
          total != null && {
            label: t('reports.cumulative_total'),
            value: formatVND(total),
            valueColor: primary,
          },
          fuel != null && {
            label: t('reports.fuel_cost'),
            value: formatVND(fuel),
            onPress: onRefuels,
          },
          service != null && {
            label: t('reports.service_cost'),
            value: formatVND(service),
            onPress: onServices,
          },
          perKm != null && {
            label: t('reports.cost_per_distance', {unit}),
            value: [`${formatCostPerDistance(perKm)}/${unit}`, km != null && formatKm(km)]
              .filter(Boolean)
              .join(' · '),
          },
        ]}
      />
      {perKm != null && (
        <Text kind="small" tone="quiet">
          {t('reports.cost_per_distance_note', {unit})}
        </Text>
      )}
    </SectionCard>
  )
}
