import {memo} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import type {Refuel} from '@/api/refuels'
import {Card} from '@/components/Card'
import {Icon} from '@/components/Icon'
import {readableOn, useInk} from '@/components/ink'
import {radius, space, tintOn, type} from '@/components/look'
import {displayDate} from '@/components/text/day'
import {useT} from '@/i18n'
import {
  DISTANCE_LABEL,
  distanceToKm,
  formatEconomy,
  formatKm,
  formatVND,
  NO_VALUE,
  type RegionProfile,
} from '@/region'
import {useRegion} from '@/stores/region'
import {useColors} from '@/stores/theme'
import {consumptionTone} from './amounts'

type Props = {
  item: Refuel
  onPress(id: number): void
  /** What the row's own consumption is compared with, in litres per 100 km. */
  avgL100km: number | null
  /** The active one when absent. */
  region?: RegionProfile
}

export const RefuelCard = memo(({item, onPress, avgL100km, region: own}: Props) => {
  const colors = useColors()
  const ink = useInk()
  const active = useRegion()
  const region = own ?? active
  return (
    <Card onPress={() => onPress(item.id)} style={styles.card}>
      <View style={styles.line}>
        <Icon name="gas-pump" size={14} color={colors.primary} />
        <Text style={[styles.day, {color: colors.text}]}>{displayDate(item.ngay)}</Text>
        {!!item.fuel_type && <Pill text={shortFuelName(item.fuel_type)} />}
        <Text style={[styles.total, {color: ink.primary}]}>
          {formatVND(item.tong_tien, region)}
        </Text>
      </View>
      <View style={styles.line}>
        <Text style={[styles.amounts, {color: colors.textSecondary}]}>
          {`${item.so_lit?.toFixed(2) ?? NO_VALUE} L · ${formatVND(item.gia_lit, region)}/L`}
        </Text>
        <Odometer item={item} region={region} />
      </View>
      <Footer item={item} region={region} avgL100km={avgL100km} />
      {!!item.ghi_chu && (
        <Text numberOfLines={1} style={[styles.note, {color: colors.textSecondary}]}>
          {item.ghi_chu}
        </Text>
      )}
    </Card>
  )
})

/** "Xăng RON 95-III" is petrol as everybody can see. */
const shortFuelName = (name: string): string => name.replace(/^xăng\s+/i, '')

function Pill({text, color}: {text: string; color?: string}) {
  const {surface, textSecondary} = useColors()
  const shade = color ?? textSecondary
  const ground = tintOn(surface, shade, 0.15)
  return (
    <Text
      numberOfLines={1}
      style={[styles.pill, {color: readableOn(ground, shade), backgroundColor: ground}]}
    >
      {text}
    </Text>
  )
}

type PartProps = {item: Refuel; region: RegionProfile}

function Odometer({item: {odometer, est_odo}, region}: PartProps) {
  const {textSecondary} = useColors()
  const known = odometer ?? est_odo
  if (known == null) return null
  return (
    <Text style={[type.small, odometer == null && styles.estimate, {color: textSecondary}]}>
      {odometer == null && '~'}
      {formatKm(known, region)}
    </Text>
  )
}

function Footer({item, region, avgL100km}: PartProps & Pick<Props, 'avgL100km'>) {
  const t = useT()
  const colors = useColors()
  const ink = useInk()
  const {l100km, cay_xang} = item
  const perDistance = costPerDistance(item, region)
  const isPartial = item.is_full_tank === false
  const tone = consumptionTone(l100km, avgL100km)
  const color = {good: ink.success, bad: ink.error, neutral: ink.textSecondary}[tone]
  const economy =
    l100km != null && `${item.l100km_estimated ? '~' : ''}${formatEconomy(l100km, region)}`
  const use = [economy, perDistance].filter(Boolean).join(' · ')
  if (!cay_xang && !use && !isPartial) return null

  return (
    <View style={[styles.footer, {borderTopColor: colors.border}]}>
      {!!cay_xang && (
        <View style={styles.station}>
          <Icon name="map-marker-alt" size={11} color={colors.textSecondary} />
          <Text numberOfLines={1} style={[styles.stationName, {color: colors.textSecondary}]}>
            {cay_xang}
          </Text>
        </View>
      )}
      {!!use && (
        <View style={styles.use}>
          <Icon name="tachometer-alt" size={11} color={color} />
          <Text style={[type.caption, tone !== 'neutral' && styles.bold, {color}]}>{use}</Text>
        </View>
      )}
      {isPartial && <Pill text={t('refuels.not_full_badge')} color={colors.warning} />}
    </View>
  )
}

/** What the way since the last refuel cost, by the region's own distance. */
function costPerDistance({tong_tien, km_since_last}: Refuel, region: RegionProfile) {
  if (tong_tien == null || !km_since_last || km_since_last < 0) return null
  const {distance} = region
  const cost = (tong_tien / km_since_last) * distanceToKm(1, distance)
  return `${formatVND(cost, region)}/${DISTANCE_LABEL[distance]}`
}

const styles = StyleSheet.create({
  card: {gap: 6, paddingHorizontal: 14, paddingVertical: space.m},
  line: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: space.s},
  day: {...type.small, fontWeight: '600', fontVariant: ['tabular-nums']},
  pill: {
    ...type.caption,
    flexShrink: 1,
    paddingHorizontal: 7,
    paddingVertical: 1,
    borderRadius: radius.round,
    overflow: 'hidden',
    fontWeight: '600',
  },
  total: {...type.heading, flexGrow: 1, textAlign: 'right'},
  amounts: {...type.small, flexGrow: 1},
  estimate: {fontStyle: 'italic'},
  footer: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    columnGap: space.m,
    rowGap: space.xs,
    paddingTop: space.s,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  station: {
    flexGrow: 1,
    flexShrink: 1,
    flexBasis: 90,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
  },
  stationName: {...type.caption, flex: 1},
  use: {flexDirection: 'row', alignItems: 'center', gap: 6},
  bold: {fontWeight: '700'},
  note: {...type.small, fontStyle: 'italic'},
})
