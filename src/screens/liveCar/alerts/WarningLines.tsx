import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {useStore} from 'zustand'
import {Button} from '@/components/buttons/Button'
import {Ground} from '@/components/cards/Ground'
import {Glyph, type IconName} from '@/components/icons/Icon'
import {space} from '@/components/look'
import {isDanger} from '@/data/findings'
import {type TextKey, type Translate, useT} from '@/i18n'
import {useLetterSize} from '@/platform/letters'
import {type Fault, faultTitle, remedyOf, stopsCar} from '@/services/obd/troubleCodes/faults'
import {whyOf} from '@/services/obd/troubleCodes/healthNow'
import {useSpeedLimitDisplayStore} from '@/stores/speedWarnings'
import type {LiveCar} from '../car/liveCar'
import {tellsValues} from '../car/liveNumbers'
import {GaugeText} from '../cockpit/gauges/GaugeText'
import {hudSizes} from '../cockpit/hud/hudSizes'
import {ACTED_ON, lettersFor, SUPPORTING} from '../cockpit/hud/letters'
import {type Area, cockpitSizes} from '../cockpit/sizes'
import type {Positions} from '../position/positions'
import {useStandsStill} from '../position/useStandsStill'
import {BANNER_COLORS} from './AlertBanner'
import {isDoubtful} from './SafetyAlerts'
import {useShownFaults} from './useShownFaults'

type Props = {
  vehicleId: number
  car: LiveCar
  positions: Positions
  /** No car is linked, and the phone's positions stand in for it. */
  drivesByPosition: boolean
  /** Of the cockpit. */
  area: Area
  onAskWhoseCar(): void
  /** The cockpit. */
  children?: ReactNode
}

/** A lower cockpit has room for one line above its gauges. */
const TWO_FROM = 480

/**
 * What a driver must know of the car at a glance: the worst. Once the car stands, also what to do if it mustn't be
 * driven on, and the question whose it is.
 */
export function WarningLines({vehicleId, car, positions, ...props}: Props) {
  const {drivesByPosition, area, onAskWhoseCar, children} = props
  const t = useT()
  const {values, unclaimed, isConnected} = car
  const faults = useShownFaults(vehicleId, values)
  const hasReading = useStore(values, tellsValues)
  const stands = useStandsStill(values, positions)
  // Besides what stops the car there is room for what shows now; codes have their mark.
  const pressing = faults.filter(
    fault => stopsCar(fault) || (fault.told?.finding && !fault.isPast && !drivesByPosition),
  )
  const ofNow = pressing.filter(({isPast}) => !isPast)
  // Without the link each of them says by itself that it is old.
  const saysSo = !isConnected && ofNow.length > 0
  const [worst, ...others] = [
    ...ofNow.map(fault => warningOf(fault, isConnected ? undefined : 'obd.last_reading', t)),
    ...(drivesByPosition || saysSo ? [] : doubts(car, hasReading, t)),
    ...pressing.filter(({isPast}) => isPast).map(fault => warningOf(fault, 'obd.finding_past', t)),
  ]
  const more = `+${others.length}`
  const hasRoom = !worst || area.height >= TWO_FROM
  return (
    <>
      {unclaimed && stands && !drivesByPosition && hasRoom && (
        <Line
          icon="car-crash"
          color={AMBER}
          title={t('obd.whose_car_title')}
          area={area}
          less={120}
        >
          <Button small label={t('common.select_vehicle')} onPress={onAskWhoseCar} />
        </Line>
      )}
      {worst && (
        <Line {...worst} area={area} less={others.length ? 40 : 0}>
          {others.length > 0 && (
            <GaugeText size={20} color={INK} weight="800" style={styles.more}>
              {more}
            </GaugeText>
          )}
        </Line>
      )}
      <View style={styles.cockpit}>
        {children}
        {stands && !!worst?.advice && (
          <Advice text={worst.advice} color={worst.color} area={area} />
        )}
      </View>
    </>
  )
}

type Warning = {icon: IconName; color: string; title: string; advice?: string; isSaid?: boolean}

const INK = '#FFFFFF'
const AMBER = BANNER_COLORS.warn
const BROWN = '#78350F'
const STONE = '#57534E'

function warningOf(fault: Fault, since: TextKey | undefined, t: Translate): Warning {
  const {organ, told} = fault
  const finding = told?.finding
  const mustStop = stopsCar(fault)
  // Without what is suspected behind it.
  const title = faultTitle(fault, t).replace(/ [-(·].*/, '')
  return {
    icon: mustStop ? 'hand-paper' : 'exclamation-triangle',
    color: BANNER_COLORS[mustStop ? 'critical' : 'warn'],
    title: since ? `${title} · ${t(since)}` : title,
    advice: mustStop ? (organ.was_cleared ? whyOf(organ, t) : remedyOf(organ)) : undefined,
    isSaid: !!finding && isDanger(finding),
  }
}

/** Warns that there are no readings, or only old ones. */
function doubts({isConnected, warning}: LiveCar, hasReading: boolean, t: Translate): Warning[] {
  if (isConnected) {
    if (!isDoubtful(warning)) return []
    return [{icon: 'exclamation-triangle', color: BROWN, title: t('obd.no_data_title')}]
  }
  if (!hasReading) return []
  return [{icon: 'pause-circle', color: STONE, title: t('obd.data_paused_title')}]
}

type LineProps = Warning & {
  area: Area
  /** The width of what stands beside the title. */
  less: number
  children?: ReactNode
}

const ICON = 26

function Line({icon, color, title, isSaid, area, less, children}: LineProps) {
  const room = area.width - less - ICON - 2 * space.m - 2 * space.s
  const inOne = lettersFor(title, room, 1, ACTED_ON)
  const isUpright = area.height >= area.width
  // A phone on its side has little height: there a second line is only for what couldn't be read in one.
  const inTwo = lettersFor(title, room, 2, isUpright ? ACTED_ON : SUPPORTING)
  const lines = inTwo > inOne ? 2 : 1
  return (
    <Ground color={color} role="status" aria-live={isSaid ? 'off' : 'polite'} style={styles.line}>
      <Glyph name={icon} size={ICON} color={INK} />
      <View style={styles.title}>
        <GaugeText size={Math.max(inOne, inTwo)} line={1.15} lines={lines} color={INK} weight="700">
          {title}
        </GaugeText>
      </View>
      {children}
    </Ground>
  )
}

type AdviceProps = {text: string; color: string; area: Area}

/**
 * Lies over the clock and what stands beside it, so that the gauges don't jump at each stop. Never cut short: half of
 * it may mislead.
 */
function Advice({text, color, area}: AdviceProps) {
  const lines = Math.round((area.height >= area.width ? 5 : 3) * useLetterSize())
  const covered = hudSizes(cockpitSizes(area), useSpeedLimitDisplayStore())
  return (
    <Ground color={color} style={[styles.advice, {minHeight: covered.height}]}>
      <GaugeText size={lettersFor(text, area.width - 2 * space.m, lines)} lines={0} color={INK}>
        {text}
      </GaugeText>
    </Ground>
  )
}

const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.s,
    minHeight: 36,
    paddingHorizontal: space.m,
  },
  title: {flexShrink: 1},
  more: {flexShrink: 0},
  cockpit: {flex: 1},
  advice: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    justifyContent: 'center',
    paddingHorizontal: space.m,
    paddingBottom: space.s,
  },
})
