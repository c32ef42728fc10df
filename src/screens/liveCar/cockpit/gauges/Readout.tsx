import {StyleSheet, View, type ViewStyle} from 'react-native'
import {tint} from '@/components/look'
import {Swing} from '@/components/motion/Swing'
import type {LiveNumber} from '@/screens/liveCar/car/liveNumbers'
import {Count} from './Count'
import {cockpitType} from './cockpitType'
import {GaugeText} from './GaugeText'
import {Reading} from './Reading'

type Props = {
  value: LiveNumber
  /** The size of the gauge. */
  size: number
  /** The size of the figure's letters; without it they go with the gauge. */
  letters?: number
  unit?: string
  label?: string
  color: string
  labelColor: string
  family?: string
  quantizeStep?: number
  /** The colour in which the figure glows. */
  glow?: string
  /** The glow swells and shrinks. */
  pulses?: boolean
  scrim?: string
  style: ViewStyle
}

/** A gauge's figure, with its unit and name below it. */
export function Readout({value, size, unit, label, labelColor, scrim, style, ...props}: Props) {
  const type = cockpitType(size)
  const {letters = type.dialValue, ...figure} = props
  return (
    <Reading
      name={label}
      value={value}
      unit={unit}
      style={[styles.column, {width: size / 2, left: size / 4}, style]}
    >
      <Figure value={value} size={letters} {...figure} />
      {unit && (
        <GaugeText size={type.dialUnit} color={labelColor} scrim={scrim}>
          {unit}
        </GaugeText>
      )}
      {label && (
        <GaugeText size={type.dialLabel} color={labelColor} scrim={scrim} style={styles.label}>
          {label}
        </GaugeText>
      )}
    </Reading>
  )
}

/** With unit and name. */
export function readoutHeight(size: number, letters: number): number {
  const {dialUnit, dialLabel} = cockpitType(size)
  return 1.1 * letters + 1.25 * (dialUnit + dialLabel)
}

type FigureProps = Pick<
  Props,
  'value' | 'size' | 'color' | 'family' | 'quantizeStep' | 'glow' | 'pulses'
>

function Figure({value, quantizeStep, glow, pulses, ...look}: FigureProps) {
  const glowing = (radius: number) => (
    <GaugeText
      {...look}
      line={1.1}
      weight="800"
      style={{
        overflow: 'visible',
        ...(glow && {textShadowColor: tint(glow, 0.6), textShadowRadius: radius}),
      }}
    >
      <Count value={value} step={quantizeStep} />
    </GaugeText>
  )
  return (
    <View>
      {glowing(pulses ? 6 : 5)}
      {pulses && (
        <Swing from={{opacity: 0}} to={{opacity: 1}} duration={650} style={StyleSheet.absoluteFill}>
          {glowing(14)}
        </Swing>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  column: {position: 'absolute', alignItems: 'center'},
  label: {fontWeight: '400', letterSpacing: 0.3},
})
