import {StyleSheet, Text, View} from 'react-native'
import type {Vehicle} from '@/api/vehicles'
import {Fold} from '@/components/Fold'
import {Icon, type IconName} from '@/components/Icon'
import {radius, space, type} from '@/components/look'
import {displayDate} from '@/components/text/day'
import {type TextKey, useT} from '@/i18n'
import {formatMoney, type RegionProfile} from '@/region'
import {useColors} from '@/stores/theme'

type Detail = {labelKey: TextKey; icon: IconName; value: string | null | undefined}

const detailsOf = (v: Vehicle, region: RegionProfile): Detail[] => [
  {labelKey: 'vehicles.color_label', icon: 'palette', value: v.mau},
  {labelKey: 'vehicles.interior_color_label', icon: 'palette', value: v.mau_noi_that},
  {labelKey: 'add_vehicle.vin_label', icon: 'fingerprint', value: v.vin},
  {labelKey: 'vehicles.engine_no_label', icon: 'cog', value: v.engine_no},
  {labelKey: 'vehicles.dealer_label', icon: 'store', value: v.dealer},
  {
    labelKey: 'add_vehicle.purchase_date_label',
    icon: 'calendar-alt',
    value: displayDate(v.ngay_mua),
  },
  {
    labelKey: 'vehicle_detail.purchase_price_label_neutral',
    icon: 'money-bill-wave',
    // A vehicle may have been a present.
    value: v.gia_mua == null ? null : formatMoney(v.gia_mua, undefined, region),
  },
  {labelKey: 'common.note', icon: 'sticky-note', value: v.notes},
]

type Props = {v: Vehicle | null | undefined; region: RegionProfile}

/** What only few want to look up; nothing at all for a vehicle of which none of it is known. */
export function VehicleExtraInfoCard({v, region}: Props) {
  const t = useT()
  const colors = useColors()
  const known = v ? detailsOf(v, region).filter(({value}) => value) : []
  if (!known.length) return null

  return (
    <Fold
      style={[styles.card, {backgroundColor: colors.card, borderColor: colors.border}]}
      head={
        <Text style={[type.strong, {color: colors.text}]}>
          {t('vehicle_detail.more_info_title')}
        </Text>
      }
    >
      {known.map(({labelKey, icon, value}) => (
        <View key={labelKey} style={[styles.row, {borderTopColor: colors.border}]}>
          <View style={styles.icon}>
            <Icon name={icon} size={12} color={colors.textSecondary} />
          </View>
          <View style={styles.words}>
            <Text style={[type.caption, {color: colors.textSecondary}]}>{t(labelKey)}</Text>
            <Text selectable style={[type.strong, {color: colors.text}]}>
              {value}
            </Text>
          </View>
        </View>
      ))}
    </Fold>
  )
}

const styles = StyleSheet.create({
  card: {borderWidth: 1, borderRadius: radius.m},
  row: {
    flexDirection: 'row',
    gap: space.s,
    marginHorizontal: space.l,
    paddingVertical: 10,
    borderTopWidth: 1,
  },
  icon: {
    width: 16,
    height: type.caption.lineHeight,
    alignItems: 'center',
    justifyContent: 'center',
  },
  words: {flex: 1, gap: 2},
})
