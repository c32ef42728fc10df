import {StyleSheet, View} from 'react-native'
import {useT} from '@/i18n'
import {space} from '../look'
import {Text} from '../Text'

type Props = {
  firstLabel?: string
  lastLabel?: string
  /** As a text with its unit, like the forecast. */
  average?: string
  forecast?: string
  compare?: string
  hint?: string
  compact?: boolean
}

/** The ends of the axis, then what the dashed lines mean. */
export function ChartCaptions(props: Props) {
  const {firstLabel, lastLabel, average, forecast, compare, hint, compact} = props
  const t = useT()
  const look = {kind: compact ? 'tiny' : 'caption', tone: 'quiet'} as const
  const dashed = [
    average && t('common.chart_average', {value: average}),
    forecast && t('common.chart_forecast_month', {value: forecast}),
    compare,
  ].filter(Boolean)

  return (
    <View style={styles.captions}>
      <View style={styles.ends}>
        <Text {...look} style={styles.end}>
          {firstLabel}
        </Text>
        <Text {...look} style={[styles.end, styles.right]}>
          {lastLabel}
        </Text>
      </View>
      {dashed.map(caption => (
        <Text key={caption} {...look} centred>
          ┄ {caption}
        </Text>
      ))}
      {!!hint && (
        <Text {...look} centred style={styles.hint}>
          {hint}
        </Text>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  captions: {gap: 2, marginTop: space.xs},
  ends: {flexDirection: 'row', justifyContent: 'space-between', gap: space.m},
  end: {flexShrink: 1},
  right: {textAlign: 'right'},
  hint: {fontStyle: 'italic'},
})
