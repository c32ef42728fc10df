import {useMemo} from 'react'
import {useObdSessionHistory} from '@/api/obd'
import {useFuelT} from '@/components/fuelWords'
import {EmptyView} from '@/components/states/EmptyView'
import {NotLoaded} from '@/components/states/NotLoaded'
import {Text} from '@/components/Text'
import type {TextKey, Translate} from '@/i18n'
import {groupSessionsByDay} from '@/services/obd/sessionDays'
import {ReportColumn} from '../ReportColumn'
import type {TrendMetric} from '../trend/bars'
import {ObdTrendChart} from '../trend/ObdTrendChart'

const DAYS = 30

type Chart = {metric: TrendMetric; title: TextKey; unit?: string}

const chartsOf = (t: Translate): readonly Chart[] => [
  {metric: 'voltageAvg', title: 'obd.trend_voltage', unit: 'V'},
  {metric: 'coolantMax', title: 'obd.trend_coolant', unit: '°C'},
  {metric: 'drivingScore', title: 'obd.trend_driving_score'},
  {metric: 'dtcCount', title: 'obd.trend_dtc'},
  {
    metric: 'engineMinutes',
    title: 'obd.trend_engine_hours',
    unit: t('obd.report_history_duration', {min: ''}),
  },
  {metric: 'fuelUsedLiters', title: 'obd.trend_fuel_used', unit: ' L'},
]

/** How the vehicle's figures went over the last month, a bar a day. */
export function TrendTab({vehicleId}: {vehicleId: number}) {
  const t = useFuelT()
  const {data: sessions, isError, refetch} = useObdSessionHistory(vehicleId, DAYS)
  const points = useMemo(() => groupSessionsByDay(sessions ?? [], DAYS), [sessions])

  if (!sessions) return <NotLoaded isError={isError} refetch={refetch} />
  if (!points.some(({hasSession}) => hasSession)) {
    return <EmptyView icon="chart-bar" title={t('obd.trend_empty')} />
  }
  return (
    <ReportColumn hasAd>
      <Text tone="quiet">
        {t('obd.trend_days', {days: DAYS})} · {t('obd.trend_tap_hint')}
      </Text>
      {chartsOf(t).map(({title, ...chart}) => (
        <ObdTrendChart key={title} {...chart} points={points} title={t(title)} />
      ))}
    </ReportColumn>
  )
}
