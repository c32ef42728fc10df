import {StyleSheet, View} from 'react-native'
import type {Vehicle} from '@/api/vehicles'
import {Card} from '@/components/cards/Card'
import type {IconName} from '@/components/icons/Icon'
import {LineIcon} from '@/components/icons/LineIcon'
import {space} from '@/components/look'
import {Fold} from '@/components/page/Fold'
import {Text} from '@/components/Text'
import {type TextKey, useT} from '@/i18n'
import {formatMoney, type RegionProfile} from '@/region'
import {displayDate} from '@/region/day'
import {useRegion} from '@/stores/region'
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

/** What only few want to look up; nothing at all for a vehicle of which none of it is known. */
export function VehicleExtraInfoCard({v}: {v: Vehicle | null | undefined}) {
  const t = useT()
  const region = useRegion()
  const known = v ? detailsOf(v, region).filter(({value}) => value) : []
  if (!known.length) return null
  return (
    <Card style={styles.card}>
      <Fold head={<Text kind="strong">{t('vehicle_detail.more_info_title')}</Text>}>
        {known.map(detail => (
          <DetailRow key={detail.labelKey} {...detail} />
        ))}
      </Fold>
    </Card>
  )
}

function DetailRow({labelKey, icon, value}: Detail) {
  const t = useT()
  const {border, textSecondary} = useColors()
  return (
    <View style={[styles.row, {borderTopColor: border}]}>
      <LineIcon inColumn name={icon} kind="small" size={12} color={textSecondary} />
      <View style={styles.words}>
        <Text kind="small" tone="quiet">
          {t(labelKey)}
        </Text>
        <Text selectable kind="strong">
          {value}
        </Text>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  card: {padding: 0},
  row: {
    flexDirection: 'row',
    gap: space.s,
    marginHorizontal: space.l,
    paddingVertical: 10,
    borderTopWidth: 1,
  },
  words: {flex: 1, gap: 2},
})
