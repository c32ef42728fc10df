import {StyleSheet, View} from 'react-native'
import {type RefuelListMeta, useRefuels} from '@/api/refuels'
import {FigureBox, FigureRow} from '@/components/cards/FigureBox'
import {useTone} from '@/components/ink'
import {space} from '@/components/look'
import {Notice} from '@/components/states/Notice'
import {useT} from '@/i18n'
import {displayDate} from '@/region/day'
import {useFormat} from '@/stores/region'
import {useColors} from '@/stores/theme'
import {ConsumptionTrend} from './stats/ConsumptionTrend'
import {DetailedStats} from './stats/DetailedStats'

type Props = {
  vehicleId: number | undefined
  /** "YYYY-MM-DD"; without both, the statistics cover all time. */
  periodStart?: string
  periodEnd?: string
  showTrend?: boolean
}

/** What the server works out from a vehicle's refuels. Each part shows only when its data are there. */
export function FuelStatsHeader({vehicleId, periodStart, periodEnd, showTrend = true}: Props) {
  const {data, isPlaceholderData} = useRefuels(vehicleId, 1, {from: periodStart, to: periodEnd})
  if (!data?.meta) return null
  const {consumption, prediction, extended_stats} = data.meta
  return (
    <View style={[styles.pieces, isPlaceholderData && styles.before]}>
      {consumption && <Summary consumption={consumption} />}
      {showTrend && <ConsumptionTrend refuels={data.refuels} />}
      {prediction && <Prediction prediction={prediction} />}
      {!!extended_stats?.total_count && <DetailedStats stats={extended_stats} />}
    </View>
  )
}

function Summary({consumption}: {consumption: NonNullable<RefuelListMeta['consumption']>}) {
  const t = useT()
  const {formatEconomy, formatNumber, formatVND} = useFormat()
  const primary = useTone('primary')
  const {l100km, l100km_estimated, tong_lit, tong_tien} = consumption
  if (l100km == null && tong_lit == null && tong_tien == null) return null
  const [average, unit] = formatEconomy(l100km).split(' ')
  return (
    <FigureRow>
      {l100km != null && (
        <FigureBox
          isThird
          label={t('refuels.consumption_avg')}
          value={(l100km_estimated ? '~' : '') + average}
          unit={unit}
        />
      )}
      {tong_lit != null && (
        <FigureBox
          isThird
          label={t('refuels.total_liters')}
          value={formatNumber(tong_lit, 2)}
          unit={t('refuels.unit_l')}
        />
      )}
      {tong_tien != null && (
        <FigureBox
          isThird
          label={t('refuels.total_cost')}
          value={formatVND(tong_tien)}
          valueColor={primary}
        />
      )}
    </FigureRow>
  )
}

function Prediction({prediction}: {prediction: NonNullable<RefuelListMeta['prediction']>}) {
  const t = useT()
  const {success, error} = useColors()
  const {days_left, next_date} = prediction
  if (days_left == null) return null
  const isLate = days_left < 0
  const late = isLate ? 'refuels.prediction_overdue' : 'refuels.prediction'
  const text = t(days_left === 0 ? 'refuels.prediction_today' : late, {days: Math.abs(days_left)})
  return (
    <Notice
      icon={isLate ? 'exclamation-triangle' : 'magic'}
      color={isLate ? error : success}
      text={next_date ? `${text} (${displayDate(next_date)})` : text}
    />
  )
}

const styles = StyleSheet.create({
  pieces: {gap: space.m},
  // Figures of the period before, until those of this one have loaded.
  before: {opacity: 0.4},
})
