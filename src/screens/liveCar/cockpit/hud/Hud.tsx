import {StyleSheet, View} from 'react-native'
import {Glyph} from '@/components/icons/Icon'
import {GroundColor, shadeOn} from '@/components/ink'
import {radius} from '@/components/look'
import {Touch} from '@/components/Touch'
import {type TextKey, useT} from '@/i18n'
import type {CockpitPalette} from '@/screens/liveCar/cockpit/palette'
import {CockpitWeather} from '@/screens/liveCar/cockpit/weather/CockpitWeather'
import type {CockpitWeatherInfo} from '@/screens/liveCar/cockpit/weather/weather'
import {useReception} from '@/services/gps/reception'
import {
  type SignPosition,
  useSpeedCameraStore,
  useSpeedLimitDisplayStore,
} from '@/stores/speedWarnings'
import {SpeedSignWithMuteBadge} from '../speedSign/SpeedSignWithMuteBadge'
import {CockpitClock, CockpitDate} from './CockpitClock'
import {AROUND, type HudSizes, SIDES} from './hudSizes'
import {ACTED_ON} from './letters'
import {Message, messageLetters, type Room} from './Message'
import {SoftScrim} from './SoftScrim'
import {TroubleMark} from './TroubleMark'

type Props = {
  vehicleId: number
  sizes: HudSizes
  palette: CockpitPalette
  /** A map lies behind. */
  isOverMap: boolean
  weather: CockpitWeatherInfo | null
  hasRain: boolean
  toggleRainFx(): void
  onSign(): void
  /** Brings the tab bar back. Without it, no handle. */
  onShowBar?(): void
  /** Tells for a moment what was changed. */
  toast?: TextKey
  /** Why there is no map, where the driver wants one. */
  missingMap?: TextKey
}

/** Clock, weather, speed sign and messages above the gauges. Touches beside them go through. */
export function Hud(props: Props) {
  const {vehicleId, sizes, palette, isOverMap, weather, hasRain, toggleRainFx, onSign} = props
  const t = useT()
  const {bg, text, textDim} = palette
  const place = useSpeedLimitDisplayStore(({position}) => position)
  const muted = useSpeedLimitDisplayStore(({voiceMuted}) => voiceMuted)
  const signAt = (position: SignPosition) =>
    place === position && (
      <SpeedSignWithMuteBadge size={sizes.sign} muted={muted} iconColor={text} onPress={onSign} />
    )
  const isSignBetween = place === 'center' && !sizes.isSignBelow
  const sky = (
    <View style={styles.end}>
      <CockpitWeather
        weather={weather}
        color={textDim}
        fontSize={15}
        framed={false}
        halo={bg}
        effectOff={!hasRain}
        accessibilityLabel={t('obd.rain_fx_toggle')}
        onPress={toggleRainFx}
      />
    </View>
  )
  return (
    <View style={[styles.hud, {height: sizes.height}, sizes.isSignBelow && styles.column]}>
      {signAt('left')}
      <View style={[styles.lines, !sizes.isSignBelow && styles.fill]}>
        {isOverMap && <SoftScrim color={bg} />}
        <View style={[styles.line, {height: Math.round(sizes.clock * 1.25)}]}>
          <View style={styles.start}>
            {props.onShowBar && <Handle palette={palette} onPress={props.onShowBar} />}
            <TroubleMark vehicleId={vehicleId} halo={bg} />
          </View>
          <CockpitClock color={text} fontSize={sizes.clock} halo={bg} />
          {isSignBetween ? <View style={styles.end} /> : sky}
        </View>
        <BelowClock {...props} />
      </View>
      {signAt('center')}
      {isSignBetween && sky}
      {signAt('right')}
    </View>
  )
}

type BelowClockProps = Pick<Props, 'toast' | 'missingMap' | 'sizes' | 'palette'>

/** The date, unless the driver must know something else. */
function BelowClock({toast, missingMap, sizes, palette: {bg, text}}: BelowClockProps) {
  const t = useT()
  const distance = useSpeedCameraStore(({distanceM}) => distanceM)
  const isLost = useReception(reception => reception.isLost)
  const missing = isLost ? 'obd.gps_lost' : missingMap
  if (toast) return <Message {...sizes.message} text={t(toast)} color="#94A3B8" />
  if (distance === null && missing)
    return <Message {...sizes.message} text={t(missing)} color="#F59E0B" />
  if (distance === null) return <CockpitDate color={text} fontSize={sizes.date} halo={bg} />
  return <CameraAhead {...sizes.message} distance={distance} />
}

/** No camera is told of from farther away. */
const FARTHEST = 800

/** In few words where more would have to be small. Its letters keep their size on the way to the camera. */
function CameraAhead({distance, ...room}: Room & {distance: number}) {
  const t = useT()
  const lettersOf = (key: TextKey) => messageLetters(t(key, {distance: FARTHEST}), room, ACTED_ON)
  const key: TextKey =
    lettersOf('speed_camera.banner_text') === ACTED_ON
      ? 'speed_camera.banner_text'
      : 'speed_camera.banner_short'
  return <Message {...room} text={t(key, {distance})} size={lettersOf(key)} color="#EF4444" />
}

type HandleProps = {palette: CockpitPalette; onPress(): void}

function Handle({palette: {surface2, textDim}, onPress}: HandleProps) {
  const t = useT()
  return (
    <Touch label={t('obd.tab_bar_show')} onPress={onPress} style={styles.handle}>
      <GroundColor value={surface2}>
        <View style={[styles.pill, {backgroundColor: surface2}]}>
          <Glyph name="chevron-down" size={12} color={shadeOn(surface2, textDim)} />
        </View>
      </GroundColor>
    </Touch>
  )
}

const side = {
  flex: 1,
  flexDirection: 'row',
  alignItems: 'center',
  pointerEvents: 'box-none',
} as const

const styles = StyleSheet.create({
  hud: {
    position: 'absolute',
    top: 0,
    left: SIDES,
    right: SIDES,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: AROUND,
    pointerEvents: 'box-none',
  },
  column: {flexDirection: 'column', alignItems: 'stretch'},
  fill: {flex: 1},
  lines: {alignItems: 'center', gap: 2, pointerEvents: 'box-none'},
  line: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    pointerEvents: 'box-none',
  },
  start: {...side, gap: 4},
  end: {...side, justifyContent: 'flex-end'},
  // Its target reaches below what stands beside it: two figures of trouble codes come close to the clock.
  handle: {alignItems: 'flex-start', marginRight: -8},
  pill: {paddingHorizontal: 12, paddingVertical: 6, borderRadius: radius.round},
})
