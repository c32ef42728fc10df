import {useState} from 'react'
import {Card} from '@/components/cards/Card'
import LineTrendChart, {type ChartPoint} from '@/components/chart/LineTrendChart'
import {Text} from '@/components/Text'
import {scoreColor} from '@/services/healthScore'
import {useFormat, useUnitText} from '@/stores/region'
import {useColors} from '@/stores/theme'
import {useSampleText} from './samples'

/** The same gentle ups and downs every time, four to a series. */
const wave = (count: number, height: number): number[] =>
  Array.from({length: count}, (_, i) =>
    Math.round(height * (1 + 0.5 * Math.sin((i * 8 * Math.PI) / count) + i / count / 3)),
  )

const MONTHS: ChartPoint[] = wave(12, 1_200_000).map((value, i) => ({
  label: `${i + 1}/2025`,
  value,
}))
const LAST_YEAR = wave(12, 1_000_000).reverse()
const DAYS: ChartPoint[] = wave(365, 60).map((value, i) => ({label: `#${i + 1}`, value}))

export function ChartSamples() {
  const say = useSampleText()
  const {formatVND, formatVNDShort} = useFormat()
  const inUnits = useUnitText()
  const {primary, success} = useColors()
  const [pressed, setPressed] = useState('')
  return (
    <>
      <Card>
        <LineTrendChart
          points={MONTHS}
          color={primary}
          valueFormatter={formatVND}
          headerLabel={inUnits(say('refuels.total_amount_label'))}
          tapHint={say('common.chart_tap_hint')}
          showAverage
          forecastPoint={{index: 11, value: 2_300_000}}
          comparePoints={LAST_YEAR}
          compareCaption="2024"
          onPointPress={(_, {label}) => setPressed(label)}
        />
        <Text kind="caption">{pressed}</Text>
      </Card>
      <Card>
        <LineTrendChart
          points={MONTHS.slice(0, 4)}
          color={success}
          valueFormatter={formatVND}
          trendBadge
          statusColorByAverage
        />
      </Card>
      <Card>
        <LineTrendChart
          points={DAYS}
          color={primary}
          valueFormatter={String}
          barColorForValue={scoreColor}
          headerLabel={say('health.trend_title')}
        />
      </Card>
      <Card>
        <LineTrendChart
          compact
          height={76}
          points={MONTHS.slice(0, 5)}
          color={primary}
          valueFormatter={formatVNDShort}
          headerLabel={say('refuels.consumption_trend')}
        />
      </Card>
      <Card>
        <LineTrendChart
          points={[]}
          color={primary}
          valueFormatter={formatVND}
          emptyText={say('common.no_data') || undefined}
        />
      </Card>
    </>
  )
}
