import {memo} from 'react'
import {StyleSheet} from 'react-native'
import type {TrafficFine, VehicleType} from '@/api/fines'
import {Card} from '@/components/cards/Card'
import type {IconName} from '@/components/icons/Icon'
import {IconText} from '@/components/icons/IconText'
import {contentWide, space} from '@/components/look'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {DEFAULT_REGION, formattersFor} from '@/region'

export const VEHICLE_ICONS: Record<VehicleType, IconName> = {oto: 'car', xe_may: 'motorcycle'}

export const FineCard = memo(({fine}: {fine: TrafficFine}) => {
  const t = useT()
  // Vietnam's fines, whatever the vehicle's own money is.
  const {formatVND} = formattersFor(DEFAULT_REGION)
  const {loai_xe, hanh_vi, muc_phat_tu, muc_phat_den, diem_tru_gplx, can_cu_phap_ly} = fine
  return (
    <Card style={styles.card}>
      <IconText kind="small" tone="quiet" icon={VEHICLE_ICONS[loai_xe]}>
        {t(`traffic_fines.loai_${loai_xe}`)}
      </IconText>
      <Text bold>{hanh_vi}</Text>
      <IconText inColumn bold tone="error" icon="money-bill-wave">
        {`${formatVND(muc_phat_tu)} - ${formatVND(muc_phat_den)}`}
      </IconText>
      {!!diem_tru_gplx && diem_tru_gplx > 0 && (
        <IconText inColumn bold tone="warning" icon="id-card">
          {t('traffic_fines.points_deducted', {n: diem_tru_gplx})}
        </IconText>
      )}
      <Text kind="small" tone="quiet" style={styles.law}>
        {can_cu_phap_ly}
      </Text>
    </Card>
  )
})

const styles = StyleSheet.create({
  card: {...contentWide, gap: space.xs},
  law: {fontStyle: 'italic'},
})
