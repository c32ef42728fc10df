import {StyleSheet, View} from 'react-native'
import {Glyph} from '@/components/icons/Icon'
import {tint} from '@/components/look'
import {Touch} from '@/components/Touch'
import {GaugeText} from '../gauges/GaugeText'
import {glow} from '../hud/glow'
import {type CockpitWeatherInfo, RAIN_TINT} from './weather'

type Props = {
  weather: CockpitWeatherInfo | null
  color: string
  fontSize?: number
  framed?: boolean
  halo?: string
  onPress?(): void
  /** The rain isn't drawn over the map. */
  effectOff?: boolean
  accessibilityLabel?: string
}

/** The sky and the temperature where the vehicle is. */
export function CockpitWeather({
  weather,
  color,
  fontSize = 18,
  framed = true,
  halo,
  onPress,
  effectOff = false,
  accessibilityLabel,
}: Props) {
  if (!weather) return null
  const {temp, icon, rain} = weather
  const size = fontSize * 0.94
  const isStruck = effectOff && rain !== null
  const frame = {backgroundColor: tint(color, 0.2), borderColor: tint(color, 0.47)}
  const degrees = `${temp}°`
  const chip = (
    <View style={[styles.row, framed && [styles.frame, frame]]}>
      <View>
        <View style={isStruck && styles.pale}>
          <Glyph name={icon} size={size} color={(rain && RAIN_TINT[rain.level]) ?? color} />
        </View>
        {isStruck && <View style={[styles.strike, {top: size * 0.48, backgroundColor: color}]} />}
      </View>
      <GaugeText size={fontSize} color={color} weight="800" style={glow(halo, 9)}>
        {degrees}
      </GaugeText>
    </View>
  )
  if (!onPress) return chip
  return (
    <Touch label={accessibilityLabel} onPress={onPress} style={styles.target}>
      {chip}
    </Touch>
  )
}

const styles = StyleSheet.create({
  target: {alignItems: 'center'},
  row: {flexDirection: 'row', alignItems: 'center', gap: 6},
  frame: {paddingHorizontal: 12, paddingVertical: 6, borderRadius: 20, borderWidth: 1},
  pale: {opacity: 0.55},
  strike: {
    position: 'absolute',
    left: -3,
    right: -3,
    height: 2,
    transform: [{rotate: '-40deg'}],
  },
})
