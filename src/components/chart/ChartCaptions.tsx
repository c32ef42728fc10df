import {StyleSheet, Text, View} from 'react-native'
import {useT} from '@/i18n'
import {useColors} from '@/stores/theme'
import {space, type} from '../look'

type Props = {
  firstLabel?: string
  lastLabel?: string
  /** Formatted, as is the forecast. */
  average?: string
  forecast?: string
  compare?: string
  hint?: string
  compact?: boolean
}

/** The ends of the axis, then what the dashed lines mean. */
export function ChartCaptions(props: Props) {
  const {firstLabel, lastLabel, average, forecast, compare, hint, compact} = props
  const {textSecondary: color} = useColors()
  const t = useT()
  const text = [compact ? styles.small : type.caption, {color}]
  const dashed = [
    average && t('common.chart_average', {value: average}),
    forecast && t('common.chart_forecast_month', {value: forecast}),
    compare,
  ].filter(Boolean)

  return (
    <View style={styles.captions}>
      <View style={styles.ends}>
        <Text style={[text, styles.end]}>{firstLabel}</Text>
        <Text style={[text, styles.end, styles.right]}>{lastLabel}</Text>
      </View>
      {dashed.map(caption => (
        <Text key={caption} style={[text, styles.centred]}>
          ┄ {caption}
        </Text>
      ))}
      {!!hint && <Text style={[text, styles.centred, styles.hint]}>{hint}</Text>}
    </View>
  )
}

const styles = StyleSheet.create({
  captions: {gap: 2, marginTop: space.xs},
  ends: {flexDirection: 'row', justifyContent: 'space-between', gap: space.m},
  end: {flexShrink: 1},
  right: {textAlign: 'right'},
  small: {fontSize: 11, lineHeight: 15},
  centred: {textAlign: 'center'},
  hint: {fontStyle: 'italic'},
})
