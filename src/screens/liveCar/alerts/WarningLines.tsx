import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {useStore} from 'zustand'
import {Button} from '@/components/buttons/Button'
import {Ground} from '@/components/cards/Ground'
import {Glyph, type IconName} from '@/components/icons/Icon'
import {space} from '@/components/look'
import {judgeCar} from '@/data/carVerdict'
import {isDanger} from '@/data/findings'
import {type Translate, useT} from '@/i18n'
import type {CarValues} from '@/screens/liveCar/car/liveNumbers'
import {diagnosticRuleText} from '@/services/obd/troubleCodes'
import type {LiveCar} from '../car/liveCar'
import {GaugeText} from '../cockpit/gauges/GaugeText'
import {ACTED_ON, lettersFor, SUPPORTING} from '../cockpit/hud/letters'
import type {Area} from '../cockpit/sizes'
import type {Positions} from '../position/positions'
import {useStandsStill} from '../position/useStandsStill'
import {BANNER_COLORS} from './AlertBanner'
import {isDoubtful} from './SafetyAlerts'
import {useFindings} from './useFindings'

type Props = {
  vehicleId: number
  car: LiveCar
  positions: Positions
  /** No car is linked, and the phone's positions stand in for it. */
  drivesByPosition: boolean
  /** Of the cockpit. */
  area: Area
  onAskWhoseCar(): void
}

/** A lower cockpit has room for one line above its gauges. */
const TWO_FROM = 480

/**
 * What a driver must know of the car at a glance: the worst. What to do about it stands in the list of values.
 * Whose car it is, is asked once it stands.
 */
export function WarningLines({vehicleId, car, positions, ...props}: Props) {
  const {drivesByPosition, area, onAskWhoseCar} = props
  const t = useT()
  const {values, unclaimed, isConnected} = car
  const findings = useFindings(vehicleId, values)
  const isPast = !isConnected || findings.some(finding => finding.isPast)
  const hasReading = useStore(values, ({smoothed}) => smoothed !== null)
  const stands = useStandsStill(values, positions)
  // An engine that was too hot when the link broke off still is, until it says otherwise.
  const lasting = findings.filter(({severity}) => !drivesByPosition || severity === 'critical')
  // Each of them says by itself that it is old.
  const saysSo = isPast && lasting.length > 0
  const [worst, ...others] = [
    ...found(lasting, isPast, t),
    ...(drivesByPosition || saysSo ? [] : doubts(car, hasReading, t)),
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
            <GaugeText size={20} color={INK} weight="800">
              {more}
            </GaugeText>
          )}
        </Line>
      )}
    </>
  )
}

type Warning = {icon: IconName; color: string; title: string; isSaid?: boolean}

const INK = '#FFFFFF'
const AMBER = BANNER_COLORS.warn
const BROWN = '#78350F'
const STONE = '#57534E'

const NOTHING_ELSE = {codes: [], permanent: [], hasToldCodes: false, isLampOn: null, tests: null}

/** What the rules found out, the worst of it first. */
function found(
  findings: NonNullable<CarValues['findings']>,
  isPast: boolean,
  t: Translate,
): Warning[] {
  const {finding: worst} = judgeCar({...NOTHING_ELSE, findings})
  const sorted = worst ? [worst, ...findings.filter(finding => finding !== worst)] : findings
  return sorted.map(finding => {
    // Without what is suspected behind it.
    const title = diagnosticRuleText(finding, 'title', t).replace(/ [-(].*/, '')
    return {
      icon: finding.can_drive === 'stop' ? 'hand-paper' : 'exclamation-triangle',
      color: BANNER_COLORS[finding.severity === 'critical' ? 'critical' : 'warn'],
      title: isPast ? `${title} · ${t('obd.last_reading')}` : title,
      isSaid: isDanger(finding),
    }
  })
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
})
