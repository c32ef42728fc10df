import {StyleSheet, Text, View} from 'react-native'
import type {CostSummary, Vehicle} from '@/api/vehicles'
import {Fold} from '@/components/Fold'
import {space, type} from '@/components/look'
import {useT} from '@/i18n'
import {formatKm, formatVND} from '@/region'
import {useRegionOfVehicle} from '@/stores/region'
import {useColors} from '@/stores/theme'
import {IconLine, iconLineIndent} from './IconLine'

type Props = {
  cost: CostSummary
  vehicle: Vehicle
  /** Other rows stand above. */
  below: boolean
}

/** What a vehicle has cost so far. */
export function LifetimeCost({cost, vehicle, below}: Props) {
  const t = useT()
  const colors = useColors()
  const region = useRegionOfVehicle(vehicle)
  const line = {borderTopColor: colors.border}
  const figures = [
    {label: t('vehicle_card.lifetime_fuel'), value: formatVND(cost.fuel, region)},
    {label: t('vehicle_card.lifetime_service'), value: formatVND(cost.service, region)},
    {label: t('vehicle_card.lifetime_km'), value: formatKm(cost.km, region)},
  ]

  return (
    <Fold
      style={below && [styles.ruled, line]}
      head={
        <IconLine
          icon="chart-pie"
          color={colors.textSecondary}
          text={t('vehicle_card.lifetime_toggle')}
        />
      }
    >
      <View style={styles.figures}>
        {figures.map(({label, value}) => (
          <View key={label} style={styles.row}>
            <Text style={[styles.label, {color: colors.textSecondary}]}>{label}</Text>
            <Text style={[styles.value, {color: colors.text}]}>{value}</Text>
          </View>
        ))}
        <View style={[styles.row, styles.ruled, styles.total, line]}>
          <Text style={[styles.label, styles.bold, {color: colors.text}]}>
            {t('vehicle_card.lifetime_total_label')}
          </Text>
          <Text style={[styles.value, styles.bold, {color: colors.text}]}>
            {formatVND(cost.total, region)}
          </Text>
        </View>
      </View>
    </Fold>
  )
}

const styles = StyleSheet.create({
  ruled: {borderTopWidth: 1},
  figures: {
    paddingLeft: space.l + iconLineIndent,
    paddingRight: space.l,
    paddingBottom: space.m,
    gap: 6,
  },
  row: {flexDirection: 'row', gap: space.m},
  total: {marginTop: 2, paddingTop: space.s},
  label: {...type.small, flex: 1},
  value: {...type.small, fontVariant: ['tabular-nums']},
  bold: {fontWeight: '700'},
})
