import {useId} from 'react'
import {StyleSheet, View} from 'react-native'
import Svg, {Pattern, Rect} from 'react-native-svg'
import {Ground} from '@/components/cards/Ground'
import {tint} from '@/components/look'
import {useT} from '@/i18n'
import {type LiveNumber, useLiveNumber} from '@/screens/liveCar/car/liveNumbers'
import {ArcGauge} from '../gauges/ArcGauge'
import {Count} from '../gauges/Count'
import {LARGEST_FIGURE, speedLetters} from '../gauges/cockpitType'
import {GaugeText} from '../gauges/GaugeText'
import {Reading} from '../gauges/Reading'
import {chromeOf, monoFontFamily, useModePalette} from '../palette'
import {Arrangement, layoutGround} from './Arrangement'
import type {CockpitLayoutProps} from './layoutProps'
import {hasRevs, useDial} from './useDial'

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

/** The revs are what counts; lights below them say when to shift. Without any, the speed is. */
export function RacingLayout(props: CockpitLayoutProps) {
  const {metrics, heroSize} = props
  const colors = useModePalette(DARK, LIGHT)
  const {ground, stripeA, border, speedColor} = colors
  const withRevs = hasRevs(metrics)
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
        first={withRevs ? <Speed key="speed" {...props} colors={colors} /> : undefined}
      >
        {withRevs ? <Revs {...props} colors={colors} /> : <SpeedDial {...props} colors={colors} />}
      </Arrangement>
    </Ground>
  )
}

type PartProps = CockpitLayoutProps & {colors: typeof DARK}

function Speed({metrics, size, colors: {speedColor, textDim}}: PartProps) {
  const {label, value, unit} = useDial(metrics, 'speedKmh')
  return (
    <Reading name={label} value={value} unit={unit} style={styles.speed}>
      <GaugeText
        size={Math.min(speedLetters(size), 48)}
        line={1.1}
        color={speedColor}
        weight="800"
        family={monoFontFamily}
      >
        <Count value={value} />
      </GaugeText>
      <GaugeText size={12} color={textDim}>
        {unit}
      </GaugeText>
    </Reading>
  )
}

const dialLook = ({stripeA, textDim}: typeof DARK) => ({
  trackColor: stripeA,
  tickColor: textDim,
  labelColor: textDim,
  valueFontFamily: monoFontFamily,
})

const SpeedDial = ({metrics, heroSize, colors}: PartProps) => (
  <ArcGauge
    {...useDial(metrics, 'speedKmh')}
    {...dialLook(colors)}
    size={heroSize}
    letters={LARGEST_FIGURE}
    fillColor={colors.speedColor}
  />
)

function Revs({metrics, heroSize, colors}: PartProps) {
  const t = useT()
  const {label: _, ...revs} = useDial(metrics, 'rpm')
  const {rpmColor, shiftOn, shiftOff, redline} = colors
  return (
    <>
      <ArcGauge
        {...revs}
        {...dialLook(colors)}
        size={heroSize}
        unit={t('obd.stat_rpm')}
        fillColor={rpmColor}
        zones={[
          {min: 3000, color: shiftOn},
          {min: 4000, color: redline},
        ]}
      />
      <View style={{marginTop: -0.14 * heroSize}}>
        <ShiftLights rpm={revs.value} max={revs.max} on={shiftOn} off={shiftOff} />
      </View>
    </>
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
  speed: {alignSelf: 'flex-start', alignItems: 'flex-start'},
  lights: {flexDirection: 'row', gap: 4},
  light: {width: 20, height: 10, borderRadius: 3},
})
