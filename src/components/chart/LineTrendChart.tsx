import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {useColors} from '@/stores/theme'
import {Spinner} from '../states/Spinner'
import {Text} from '../Text'
import {Chart, type ChartProps, type Reading} from './Chart'
import {hasEnoughDataToChart} from './series'

export * from './barColors'
export {
  type ChartPoint,
  hasEnoughDataToChart,
  onlyPoint,
  smoothLinePath,
  trendBadgePctFor,
} from './series'

type Props = Omit<ChartProps, 'reading' | 'onRead'> & {
  /** In place of a series too short to be drawn. */
  emptyText?: string
  isLoading?: boolean
}

export default function LineTrendChart({emptyText = '—', isLoading, ...chart}: Props) {
  const {textSecondary} = useColors()
  // Kept here, so that it outlasts a moment without data.
  const [reading, setReading] = useState<Reading>({mode: 'line'})
  if (hasEnoughDataToChart(chart.points)) {
    return <Chart {...chart} reading={reading} onRead={setReading} />
  }
  return (
    <View style={styles.empty}>
      {isLoading ? (
        <Spinner color={textSecondary} />
      ) : (
        <Text kind="small" tone="quiet" centred>
          {emptyText}
        </Text>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  empty: {minHeight: 72, alignItems: 'center', justifyContent: 'center'},
})
