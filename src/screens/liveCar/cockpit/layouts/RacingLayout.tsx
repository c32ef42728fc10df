import {useId} from 'react'
import {StyleSheet, View} from 'react-native'
import Svg, {Pattern, Rect} from 'react-native-svg'
import {Ground} from '@/components/cards/Ground'
import {tint} from '@/components/look'
import {useT} from '@/i18n'
import {type LiveNumber, useLiveNumber} from '@/screens/liveCar/car/liveNumbers'
import {ArcGauge} from '../gauges/ArcGauge'
import {Count} from '../gauges/Count'
import {GaugeText} from '../gauges/GaugeText'
import {chromeOf, monoFontFamily, useModePalette} from '../palette'
import {clamp} from '../sizes'
import {Arrangement, layoutGround} from './Arrangement'
import type {CockpitLayoutProps} from './layoutProps'
import {useDial} from './useDial'

const DARK = {
  bg: '#0B0D10',
  stripeA: '#14171C',
  stripeB: '#191D23',
  /** The stripe on which letters are harder to read. */
  ground: '#191D23',
  border: '#2A2F36',
  text: '#EDF1F7',
  textDim: '#8B93A3',
  rpmColor: '#FB4B4B',
  speedColor: '#FF8A3D',
  shiftOn: '#FF8A3D',
  shiftOff: '#232830',
  /** White would vanish on the light carbon. */
  redline: '#FFFFFF',
}
const LIGHT: typeof DARK = {
  bg: '#E8E9EB',
  stripeA: '#DCDEE1',
  stripeB: '#F0F1F3',
  ground: '#DCDEE1',
  border: '#C4C7CC',
  text: '#14171C',
  textDim: '#5B6270',
  rpmColor: '#D32F2F',
  speedColor: '#C4571F',
  shiftOn: '#C4571F',
  shiftOff: '#C4C7CC',
  redline: '#14171C',
}

export const RACING_CHROME = {dark: chromeOf(DARK), light: chromeOf(LIGHT)}

/** The revs are what counts; lights below them say when to shift. */
export function RacingLayout(props: CockpitLayoutProps) {
  const {metrics, size, heroSize, isPortrait} = props
  const t = useT()
  const colors = useModePalette(DARK, LIGHT)
  const {ground, stripeA, border, textDim, rpmColor, speedColor, shiftOn} = colors
  const speed = useDial(metrics, 'speedKmh')
  const {label: _, ...revs} = useDial(metrics, 'rpm')
  return (
    <Ground color={ground} style={layoutGround}>
      <Carbon {...colors} />
      <Arrangement
        {...props}
        tiles={{
          colors: {...colors, accent: speedColor, surface: tint(stripeA, 0.8), track: border},
          scale: heroSize,
          fontFamily: monoFontFamily,
        }}
      >
        <ArcGauge
          {...revs}
          size={heroSize}
          unit={t('obd.stat_rpm')}
          trackColor={stripeA}
          fillColor={rpmColor}
          tickColor={textDim}
          labelColor={textDim}
          valueFontFamily={monoFontFamily}
          zones={[
            {min: 3000, color: shiftOn},
            {min: 4000, color: colors.redline},
          ]}
        />
        <View style={{marginTop: -0.14 * heroSize}}>
          <ShiftLights rpm={revs.value} max={revs.max} on={shiftOn} off={colors.shiftOff} />
        </View>
      </Arrangement>
      <View style={[styles.speed, isPortrait && styles.belowMark]}>
        <GaugeText
          size={clamp(size * 0.16, 22, 48)}
          color={speedColor}
          weight="800"
          family={monoFontFamily}
        >
          <Count value={speed.value} />
        </GaugeText>
        <GaugeText size={12} color={textDim}>
          {speed.unit}
        </GaugeText>
      </View>
    </Ground>
  )
}

const LIGHTS = [1, 2, 3, 4, 5, 6, 7, 8]

type ShiftLightsProps = {rpm: LiveNumber; max: number; on: string; off: string}

function ShiftLights({rpm, max, on, off}: ShiftLightsProps) {
  const lit = useLiveNumber(rpm, now => Math.round(((now ?? 0) / max) * LIGHTS.length))
  const glowing = {backgroundColor: on, boxShadow: `0 0 8px ${on}`}
  return (
    <View aria-hidden style={styles.lights}>
      {LIGHTS.map(light => (
        <View key={light} style={[styles.light, light <= lit ? glowing : {backgroundColor: off}]} />
      ))}
    </View>
  )
}

const STRIPE = 7

function Carbon({stripeA, stripeB}: typeof DARK) {
  const id = useId()
  const weave = {width: 2 * STRIPE, height: 2 * STRIPE}
  return (
    <View style={StyleSheet.absoluteFill}>
      <Svg width="100%" height="100%">
        <Pattern id={id} {...weave} patternUnits="userSpaceOnUse" patternTransform="rotate(45)">
          <Rect {...weave} fill={stripeA} />
          <Rect width={STRIPE} height={2 * STRIPE} fill={stripeB} />
        </Pattern>
        <Rect width="100%" height="100%" fill={`url(#${id})`} />
      </Svg>
    </View>
  )
}

const styles = StyleSheet.create({
  speed: {position: 'absolute', top: 14, left: 16},
  // Upright, the cockpit's warning mark stands in the same corner.
  belowMark: {top: 48},
  lights: {flexDirection: 'row', gap: 4},
  light: {width: 20, height: 10, borderRadius: 3},
})
