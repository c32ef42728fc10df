import {StyleSheet, View} from 'react-native'
import {vehicleIcon, vehicleName, vehicleOdometer, vehiclePlate} from '@/api/vehicleFacts'
import type {Vehicle} from '@/api/vehicles'
import {Card} from '@/components/cards/Card'
import type {IconName} from '@/components/icons/Icon'
import {IconText} from '@/components/icons/IconText'
import {type Tone, useTone} from '@/components/ink'
import {Tag} from '@/components/labels/Tag'
import {radius, space} from '@/components/look'
import {Text} from '@/components/Text'
import {type Translate, useT} from '@/i18n'
import {useLetterSize} from '@/platform/letters'
import type {RegionProfile} from '@/region'
import {displayDate} from '@/region/day'
import {useFormat, useRegion} from '@/stores/region'
import {useColors} from '@/stores/theme'
import {asWritten} from '../vehicles/asWritten'
import {scoreColor} from '../vehicles/detail/HealthSummaryCard'
import {fuelName} from '../vehicles/fuelName'

/** Which vehicle the notebook is about, and how well it does. */
export function Identity({vehicle, score}: {vehicle: Vehicle; score: number | null}) {
  const t = useT()
  const {primary} = useColors()
  const region = useRegion()
  const {formatKm} = useFormat()
  const plate = vehiclePlate(vehicle)
  const flexBasis = NARROWEST * useLetterSize()
  return (
    <Card style={styles.card}>
      <View style={[styles.facts, {flexBasis}]}>
        <Text role="heading" kind="title">
          {vehicleName(vehicle) || t('dossier.my_vehicle')}
        </Text>
        {!!plate && (
          <View style={styles.plate}>
            <Tag label={plate} color={primary} />
          </View>
        )}
        {factsOf(vehicle, t, region).map(([icon, text]) => (
          <Fact key={icon} icon={icon} text={text} />
        ))}
        <Fact icon="road" text={`ODO: ${formatKm(vehicleOdometer(vehicle))}`} tone="primary" />
      </View>
      {score !== null && <ScoreRing score={score} />}
    </Card>
  )
}

function factsOf(vehicle: Vehicle, t: Translate, region: RegionProfile): [IconName, string][] {
  const {make, model, fuel_type, tank_capacity_l, consumption_official, ngay_mua} = vehicle
  const joined = (...parts: unknown[]) => parts.filter(Boolean).join(' · ')
  const name = [make, model].filter(Boolean).join(' ')
  const tank =
    tank_capacity_l && t('dossier.tank_label', {size: asWritten(tank_capacity_l, region)})
  const facts: [IconName, string | false | null | undefined][] = [
    [vehicleIcon(vehicle), name && joined(name, vehicle.nam)],
    ['gas-pump', fuel_type && joined(fuelName(fuel_type, t), tank)],
    [
      'tachometer-alt',
      consumption_official != null &&
        t('dossier.consumption_official_label', {value: asWritten(consumption_official, region)}),
    ],
    [
      'calendar-alt',
      !!ngay_mua && t('dossier.purchase_date_label', {date: displayDate(ngay_mua) ?? ''}),
    ],
  ]
  return facts.flatMap(([icon, text]) => (text ? [[icon, text]] : []))
}

function Fact({icon, text, tone = 'plain'}: {icon: IconName; text: string; tone?: Tone}) {
  const color = useTone(tone === 'plain' ? 'quiet' : tone)
  return (
    <IconText inColumn tone={tone} bold={tone !== 'plain'} icon={icon} iconColor={color}>
      {text}
    </IconText>
  )
}

function ScoreRing({score}: {score: number}) {
  const t = useT()
  const color = scoreColor(score, useColors())
  const side = 60 * useLetterSize()
  return (
    <View
      role="img"
      aria-label={`${t('dossier.health_score')}: ${score}/100`}
      style={[styles.ring, {width: side, height: side, borderColor: color}]}
    >
      <Text kind="title" color={color}>
        {score}
      </Text>
    </View>
  )
}

/** The least width of the words; in large letters the ring stands below them. */
const NARROWEST = 170

const styles = StyleSheet.create({
  card: {flexDirection: 'row', flexWrap: 'wrap', gap: space.m},
  facts: {flexGrow: 1, flexShrink: 1, gap: space.xs},
  plate: {flexDirection: 'row', marginBottom: space.xs},
  ring: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 3,
    borderRadius: radius.round,
  },
})
