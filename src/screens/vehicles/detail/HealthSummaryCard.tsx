import {StyleSheet, Text, View} from 'react-native'
import type {VehicleHealth} from '@/api/vehicleHealth'
import {Card} from '@/components/Card'
import {Icon} from '@/components/Icon'
import {useInk} from '@/components/ink'
import {space, type} from '@/components/look'
import {ScoreBadge} from '@/components/ScoreBadge'
import {useT} from '@/i18n'
import type {Palette} from '@/stores/theme'

function scoreColor(
  score: number,
  palette: Pick<Palette, 'success' | 'warning' | 'error'>,
): string {
  if (score >= 80) return palette.success
  return score >= 50 ? palette.warning : palette.error
}

export function HealthSummaryCard({health, onPress}: {health: VehicleHealth; onPress(): void}) {
  const t = useT()
  const ink = useInk()
  const {total, band, critical} = health.score ?? {}
  if (total == null) return null

  const color = scoreColor(total, ink)
  const count = health.warn_count ?? 0
  const remark = critical
    ? {text: t('vehicle_detail.combined_risk'), color: ink.error}
    : count > 0 && {text: t('vehicle_detail.warn_count', {n: count}), color: ink.warning}
  return (
    <Card onPress={onPress} style={styles.card}>
      <ScoreBadge score={total} size="lg" color={color} mutedColor={ink.textSecondary} />
      <View style={styles.words}>
        {!!band?.label && <Text style={[styles.band, {color}]}>{band.label}</Text>}
        {remark && <Text style={[styles.remark, {color: remark.color}]}>{remark.text}</Text>}
      </View>
      <Icon name="chevron-right" size={12} color={ink.textSecondary} />
    </Card>
  )
}

const styles = StyleSheet.create({
  card: {flexDirection: 'row', alignItems: 'center', gap: space.m},
  words: {flex: 1, alignItems: 'flex-end'},
  band: {...type.strong, fontWeight: '700', textAlign: 'right'},
  remark: {...type.small, textAlign: 'right'},
})
