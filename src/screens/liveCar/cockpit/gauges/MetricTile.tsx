import {useMemo} from 'react'
import {StyleSheet, View} from 'react-native'
import {GroundColor, useGround} from '@/components/ink'
import {Span} from '@/components/Text'
import {useT} from '@/i18n'
import {ALARM} from '@/screens/liveCar/car/alarming'
import {derived, type LiveNumber} from '@/screens/liveCar/car/liveNumbers'
import {type CockpitMetric, type CockpitMetricValue, unitOf} from '@/screens/liveCar/car/metrics'
import {Count} from './Count'
import {cockpitType} from './cockpitType'
import {GaugeText} from './GaugeText'
import {Reading} from './Reading'
import {fractionOf} from './scale'
import {useCountingNumber} from './useCountingNumber'

type TileColors = {
  text: string
  textDim: string
  /** The colour of the bar. */
  accent: string
  /** What the bar runs on; without one, the border's colour. */
  track?: string
  /** Ground and border of a card. */
  surface: string
  border: string
}

type Props = {
  metric: CockpitMetricValue
  colors: TileColors
  /** The size of the gauge beside which it stands. */
  scale: number
  variant?: 'card' | 'plain'
  align?: 'left' | 'center'
  fontFamily?: string
}

/** One reading as a small figure over a bar. */
export function MetricTile({
  metric: {def, value, isAlarming},
  colors: own,
  scale,
  variant = 'card',
  align = 'left',
  fontFamily,
}: Props) {
  const t = useT()
  const type = cockpitType(scale)
  const unit = unitOf(def, t)
  const behind = ` ${unit}`
  const around = useGround()
  const colors = isAlarming ? ALARMING : own
  const {text, textDim, surface, border, track = border} = colors
  const isCard = variant === 'card'
  const hasGround = isCard || isAlarming
  const card = {backgroundColor: surface, borderColor: border}
  return (
    <GroundColor value={hasGround ? surface : around}>
      <Reading
        name={t(def.labelKey)}
        value={value}
        decimals={def.decimals}
        unit={unit}
        style={[styles.tile, hasGround && card, isCard ? styles.card : styles.plain]}
      >
        <GaugeText
          size={type.tileLabel}
          line={1.3}
          lines={2}
          color={textDim}
          style={{textAlign: align}}
        >
          {t(def.labelKey)}
        </GaugeText>
        <GaugeText
          size={type.tileValue}
          line={1.2}
          weight="800"
          color={text}
          family={fontFamily}
          // In line with the tiles beside it, whose names may take fewer lines.
          style={{textAlign: align, marginTop: 'auto'}}
        >
          <Count value={value} decimals={def.decimals} />
          <Span
            color={textDim}
            maxFontSizeMultiplier={1}
            style={{fontSize: type.tileUnit, fontWeight: '600'}}
          >
            {behind}
          </Span>
        </GaugeText>
        <View style={[styles.track, {backgroundColor: track}]}>
          <Bar value={value} def={def} color={colors.accent} />
        </View>
      </Reading>
    </GroundColor>
  )
}

const ALARMING: TileColors = {
  text: '#FFFFFF',
  textDim: '#FFFFFF',
  accent: '#FFFFFF',
  track: '#FFFFFF44',
  surface: ALARM,
  border: ALARM,
}

type BarProps = {value: LiveNumber; def: CockpitMetric; color: string}

function Bar({value, def: {barMin = 0, max}, color}: BarProps) {
  const share = useMemo(
    () => derived(value, now => fractionOf(now, barMin, max) * 100),
    [value, barMin, max],
  )
  const percent = useCountingNumber(share, 0)
  return <View style={[styles.bar, {backgroundColor: color, width: `${percent ?? 0}%`}]} />
}

const styles = StyleSheet.create({
  tile: {flexGrow: 1, flexShrink: 1, alignSelf: 'stretch'},
  plain: {borderRadius: 6},
  card: {borderWidth: 1, borderRadius: 14, paddingHorizontal: 12, paddingVertical: 10},
  track: {height: 2, marginTop: 3, borderRadius: 1, overflow: 'hidden'},
  bar: {height: 2, borderRadius: 2},
})
