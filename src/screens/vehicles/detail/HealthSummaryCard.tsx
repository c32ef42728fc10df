import {StyleSheet, View} from 'react-native'
import type {VehicleHealth} from '@/api/vehicleHealth'
import {Card} from '@/components/Card'
import {Icon} from '@/components/Icon'
import {space} from '@/components/look'
import {ScoreBadge} from '@/components/ScoreBadge'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {type Palette, useColors} from '@/stores/theme'

function scoreColor(
  score: number,
  palette: Pick<Palette, 'success' | 'warning' | 'error'>,
): string {
  if (score >= 80) return palette.success
  return score >= 50 ? palette.warning : palette.error
}

export function HealthSummaryCard({health, onPress}: {health: VehicleHealth; onPress(): void}) {
  const t = useT()
  const colors = useColors()
  const {total, band, critical} = health.score ?? {}
  if (total == null) return null

  const color = scoreColor(total, colors)
  const count = health.warn_count ?? 0
  const remark = critical
    ? t('vehicle_detail.combined_risk')
    : count > 0 && t('vehicle_detail.warn_count', {n: count})
  return (
    <Card onPress={onPress} style={styles.card}>
      <ScoreBadge score={total} size="lg" color={color} mutedColor={colors.textSecondary} />
      <View style={styles.words}>
        {!!band?.label && (
          <Text bold color={color} style={styles.right}>
            {band.label}
          </Text>
        )}
        {remark && (
          <Text tone={critical ? 'error' : 'warning'} style={styles.right}>
            {remark}
          </Text>
        )}
      </View>
      <Icon name="chevron-right" size={12} color={colors.textSecondary} />
    </Card>
  )
}

const styles = StyleSheet.create({
  card: {flexDirection: 'row', alignItems: 'center', gap: space.m},
  words: {flex: 1, alignItems: 'flex-end'},
  right: {textAlign: 'right'},
})
