import {StyleSheet, View} from 'react-native'
import type {HealthPoint} from '@/api/health'
import LineTrendChart from '@/components/chart/LineTrendChart'
import {space} from '@/components/look'
import {useT} from '@/i18n'
import {clearShortDay} from '@/region/day'
import {scoreColor} from '@/services/healthScore'
import {useColors} from '@/stores/theme'

const SHOWN = 20

/** How the score went lately; `points` begin with the newest. */
export function ScoreTrendChart({points}: {points: readonly HealthPoint[]}) {
  const t = useT()
  const {border} = useColors()
  const [newest] = points
  if (!newest || points.length < 2) return null
  return (
    <View style={[styles.chart, {borderTopColor: border}]}>
      <LineTrendChart
        points={points
          .slice(0, SHOWN)
          .reverse()
          .map(({date, total}) => ({label: clearShortDay(date), value: total}))}
        color={scoreColor(newest.total)}
        valueFormatter={value => String(Math.round(value))}
        headerLabel={t('health.trend_title')}
        barColorForValue={scoreColor}
      />
    </View>
  )
}

const styles = StyleSheet.create({chart: {paddingTop: space.m, borderTopWidth: 1}})
