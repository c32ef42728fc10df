import {memo} from 'react'
import {StyleSheet, View} from 'react-native'
import Svg, {Line, Polygon} from 'react-native-svg'
import type {TextKey} from '@/i18n'
import {NO_VALUE} from '@/region'
import {cockpitType} from './cockpitType'
import {GaugeText} from './GaugeText'
import {Halo} from './Halo'

const NORTH = '#EF4444'

/** Clockwise from north. */
const DIRECTIONS = ['n', 'ne', 'e', 'se', 's', 'sw', 'w', 'nw'] as const

const wholeTurn = (heading: number) => ((heading % 360) + 360) % 360

export const directionKey = (heading: number): TextKey =>
  `obd.dir_${DIRECTIONS[Math.round(wholeTurn(heading) / 45) % 8] ?? 'n'}`

type Props = {
  /** Degrees clockwise from north. */
  heading: number | null
  size: number
  label: string
  directionName: string
  /** For north, east, south and west. */
  letters: readonly string[]
  tickColor: string
  valueColor: string
  labelColor: string
  /** The colour of the pointer. */
  accent: string
  valueFontFamily?: string
  /** The colour of a soft ground behind it, where it lies on a map. */
  scrim?: string
  /** How much of its square the card fills. */
  ringRatio?: number
}

/** The card turns, so that the way ahead stands at the top. */
export function CompassGauge({
  heading,
  size,
  label,
  directionName,
  letters,
  tickColor,
  valueColor,
  labelColor,
  accent,
  valueFontFamily,
  scrim,
  ringRatio = 0.9,
}: Props) {
  const turn = wholeTurn(heading ?? 0)
  const side = (size * ringRatio) / 0.9204
  const card = {width: side, height: side, left: (size - side) / 2, top: (size - side) / 2}
  const degrees = heading === null ? NO_VALUE : `${Math.round(turn)}°`
  const type = cockpitType(size)
  const scale = ringRatio / 0.84
  return (
    <View style={{width: size, height: size}}>
      <View style={[styles.layer, card, {transform: [{rotate: `${-turn}deg`}]}]}>
        <Marks side={side} color={tickColor} scrim={scrim} />
        {letters.map((letter, quarter) => (
          <View key={quarter} aria-hidden style={[styles.letter, letterAt(quarter, side, turn)]}>
            <GaugeText size={0.09 * side} weight="700" color={quarter === 0 ? NORTH : tickColor}>
              {letter}
            </GaugeText>
          </View>
        ))}
      </View>
      <Svg width={side} height={side} viewBox="0 0 100 100" style={[styles.layer, card]}>
        <Polygon points="50,3 54,10 46,10" fill={accent} />
      </Svg>
      <View
        accessible
        aria-label={[label, directionName, degrees].join(', ')}
        style={[styles.readout, {top: 0.41 * size}]}
      >
        <GaugeText
          size={type.dialValue * 0.78 * scale}
          color={valueColor}
          weight="800"
          family={valueFontFamily}
          scrim={scrim}
          grows
        >
          {degrees}
        </GaugeText>
        <GaugeText
          size={type.dialUnit * 0.92 * scale}
          color={valueColor}
          weight="700"
          scrim={scrim}
          grows
        >
          {directionName}
        </GaugeText>
        <GaugeText size={type.dialLabel * 0.92 * scale} color={labelColor} scrim={scrim}>
          {label}
        </GaugeText>
      </View>
    </View>
  )
}

type MarksProps = {side: number; color: string; scrim?: string}

const Marks = memo(({side, color, scrim}: MarksProps) => (
  <Svg width={side} height={side} viewBox="0 0 100 100">
    {scrim && <Halo color={scrim} />}
    {Array.from({length: 36}, (_, place) => {
      const [length, width] = place % 9 === 0 ? [7, 1.8] : place % 3 === 0 ? [5, 1.2] : [3, 0.8]
      return (
        <Line
          key={place}
          x1={50}
          x2={50}
          y1={4}
          y2={4 + length}
          stroke={place === 0 ? NORTH : color}
          strokeWidth={width}
          transform={`rotate(${place * 10} 50 50)`}
        />
      )
    })}
  </Svg>
))

/** Upright, however the card is turned. */
function letterAt(quarter: number, side: number, turn: number) {
  const angle = (quarter * Math.PI) / 2
  return {
    left: side * (0.5 + 0.33 * Math.sin(angle)) - LETTER / 2,
    top: side * (0.5 - 0.33 * Math.cos(angle)) - LETTER / 2,
    transform: [{rotate: `${turn}deg`}],
  }
}

const LETTER = 40

const styles = StyleSheet.create({
  layer: {position: 'absolute'},
  letter: {position: 'absolute', width: LETTER, height: LETTER, justifyContent: 'center'},
  readout: {position: 'absolute', width: '100%', alignItems: 'center', gap: 1},
})
