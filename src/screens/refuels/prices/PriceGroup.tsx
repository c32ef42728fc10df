import {StyleSheet, Text, type TextStyle, View} from 'react-native'
import type {FuelType} from '@/api/fuelTypes'
import {Card} from '@/components/Card'
import {Icon, type IconName} from '@/components/Icon'
import {readableOn, useInk} from '@/components/ink'
import {space, type} from '@/components/look'
import {type TextKey, useT} from '@/i18n'
import {formatPricePerLiter, type RegionProfile} from '@/region'
import {useColors} from '@/stores/theme'
import type {FuelGroup} from './currentPrices'

type Look = {titleKey: TextKey; color: string; icon: IconName}

const LOOKS: Partial<Record<string, Look>> = {
  xang: {titleKey: 'fuel_prices.group_gasoline', color: '#F59E0B', icon: 'fire'},
  dau: {titleKey: 'fuel_prices.group_diesel', color: '#3B82F6', icon: 'tint'},
}

type Props = {group: FuelGroup; hasZones: boolean; region: RegionProfile}

export function PriceGroup({group, hasZones, region}: Props) {
  const t = useT()
  const {surface, textSecondary, border} = useColors()
  const look = LOOKS[group.name]
  const color = look?.color ?? textSecondary
  return (
    <Card style={styles.card}>
      <View style={styles.head}>
        <Icon name={look?.icon ?? 'gas-pump'} size={14} color={color} />
        <Text role="heading" style={[styles.title, {color: readableOn(surface, color)}]}>
          {look ? t(look.titleKey) : group.name}
        </Text>
      </View>
      {group.rows.map(fuel => (
        <View key={fuel.id} style={[styles.row, {borderTopColor: border}]}>
          <FuelRow fuel={fuel} hasZones={hasZones} region={region} />
        </View>
      ))}
    </Card>
  )
}

type RowProps = Omit<Props, 'group'> & {fuel: FuelType}

function FuelRow({fuel, hasZones, region}: RowProps) {
  const t = useT()
  const {text, textSecondary} = useColors()
  const {primary} = useInk()
  const price = (perLiter: number | null | undefined) =>
    formatPricePerLiter(perLiter || null, region)
  return (
    <>
      <Text style={[styles.name, {color: text}]}>{fuel.ten}</Text>
      {hasZones ? (
        <View style={styles.zones}>
          <View>
            <Text style={[styles.zone1Name, {color: textSecondary}]}>
              {t('fuel_prices.zone1_short')}
            </Text>
            <Text style={[styles.zone2Name, {color: textSecondary}]}>
              {t('fuel_prices.zone2_short')}
            </Text>
          </View>
          <View>
            <Text style={[styles.zone1, {color: primary}]}>{price(fuel.gia_hien_tai)}</Text>
            <Text style={[styles.zone2, {color: textSecondary}]}>{price(fuel.gia_vung2)}</Text>
          </View>
        </View>
      ) : (
        <Text style={[styles.onlyPrice, {color: primary}]}>{price(fuel.gia_hien_tai)}</Text>
      )}
    </>
  )
}

const figure = {textAlign: 'right', fontVariant: ['tabular-nums']} satisfies TextStyle

const styles = StyleSheet.create({
  card: {paddingVertical: space.s},
  head: {flexDirection: 'row', alignItems: 'center', gap: space.s, paddingVertical: space.s},
  title: {...type.small, fontWeight: '700', textTransform: 'uppercase'},
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: space.m,
    paddingVertical: 10,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  name: {...type.body, flex: 1},
  zones: {flexDirection: 'row', gap: space.s},
  zone1: {...type.strong, ...figure, fontWeight: '700'},
  zone2: {...type.small, ...figure, fontWeight: '600'},
  // Each name stands on the line of its price.
  zone1Name: {...type.caption, lineHeight: type.strong.lineHeight},
  zone2Name: {...type.caption, lineHeight: type.small.lineHeight},
  onlyPrice: {...type.heading, ...figure},
})
