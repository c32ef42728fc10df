import type {ReactNode} from 'react'
import {Pressable, StyleSheet, Text, View} from 'react-native'
import type {RefuelListMeta} from '@/api/refuels'
import {Card} from '@/components/Card'
import {Fold} from '@/components/Fold'
import {Icon} from '@/components/Icon'
import {useInk} from '@/components/ink'
import {space, TOUCH, type} from '@/components/look'
import {useT} from '@/i18n'
import {ask} from '@/platform/dialogs'
import {formatEconomy, formatKm, formatPricePerLiter, formatVND, type RegionProfile} from '@/region'
import {useColors} from '@/stores/theme'

type Props = {stats: NonNullable<RefuelListMeta['extended_stats']>; region: RegionProfile}

export function DetailedStats({stats, region}: Props) {
  const t = useT()
  const {text} = useColors()
  const {primary} = useInk()
  const price = (perLiter: number | null | undefined) => formatPricePerLiter(perLiter, region)
  return (
    <Card style={styles.card}>
      <Fold
        head={
          <Text style={[type.strong, {color: text}]}>{t('refuels.extended_stats_toggle')}</Text>
        }
      >
        <View style={styles.groups}>
          <StatGroup first title={t('refuels.stat_group_cost')}>
            <StatLine
              label={t('refuels.stat_cost_per_day')}
              value={formatVND(stats.cost_per_day, region)}
            />
            <StatLine
              label={t('refuels.stat_cost_per_km')}
              value={formatVND(stats.cost_per_km, region)}
            />
            <StatLine
              label={t('refuels.stat_monthly_projection')}
              hint={t('refuels.stat_monthly_projection_hint')}
              value={formatVND(stats.monthly_cost_projection, region)}
              valueColor={primary}
            />
          </StatGroup>
          <StatGroup
            title={t('refuels.stat_group_price')}
            range={
              <RangeValue
                min={stats.price_per_liter_min}
                max={stats.price_per_liter_max}
                format={price}
              />
            }
          >
            <StatLine
              label={t('refuels.stat_price_avg')}
              value={price(stats.price_per_liter_avg)}
            />
          </StatGroup>
          <StatGroup
            title={t('refuels.stat_group_consumption')}
            range={
              <RangeValue
                min={stats.consumption_min}
                max={stats.consumption_max}
                format={l100km => formatEconomy(l100km, region)}
              />
            }
          >
            <StatLine
              label={t('refuels.stat_avg_distance')}
              value={formatKm(stats.avg_distance_between_refuels, region)}
            />
          </StatGroup>
        </View>
      </Fold>
    </Card>
  )
}

type GroupProps = {title: string; range?: ReactNode; first?: boolean; children: ReactNode}

function StatGroup({title, range, first, children}: GroupProps) {
  const {textSecondary, border} = useColors()
  return (
    <View style={[styles.group, !first && [styles.below, {borderTopColor: border}]]}>
      <View style={[styles.line, styles.head]}>
        <Text style={[styles.title, {color: textSecondary}]}>{title}</Text>
        {range}
      </View>
      {children}
    </View>
  )
}

type LineProps = {label: string; value: string; valueColor?: string; hint?: string}

function StatLine({label, value, valueColor, hint}: LineProps) {
  const {text, textSecondary} = useColors()
  const name = <Text style={[styles.label, {color: textSecondary}]}>{label}</Text>
  return (
    <View style={styles.line}>
      {hint ? (
        <Pressable
          role="button"
          onPress={() => ask({title: label, message: hint})}
          style={styles.explained}
        >
          {name}
          <Icon name="info-circle" size={13} color={textSecondary} />
        </Pressable>
      ) : (
        name
      )}
      <Text numberOfLines={1} style={[styles.value, {color: valueColor ?? text}]}>
        {value}
      </Text>
    </View>
  )
}

type RangeProps = {
  min: number | null | undefined
  max: number | null | undefined
  format(value: number): string
}

/** From the best to the worst; nothing when they are the same. */
function RangeValue({min, max, format}: RangeProps) {
  const {success, error, textSecondary} = useInk()
  if (min == null || max == null || min === max) return null
  return (
    <Text numberOfLines={1} style={[styles.range, {color: textSecondary}]}>
      <Text style={{color: success}}>{format(min)}</Text>
      {' – '}
      <Text style={{color: error}}>{format(max)}</Text>
    </Text>
  )
}

const styles = StyleSheet.create({
  card: {padding: 0},
  groups: {paddingHorizontal: space.l, paddingBottom: space.m, gap: space.m},
  group: {gap: space.s},
  below: {paddingTop: space.m, borderTopWidth: StyleSheet.hairlineWidth},
  line: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: space.m},
  // A range that finds no room beside the title takes the next line.
  head: {flexWrap: 'wrap', rowGap: 0},
  title: {...type.caption, flexShrink: 1, fontWeight: '700', textTransform: 'uppercase'},
  label: {...type.small, flexShrink: 1},
  explained: {
    minHeight: TOUCH,
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    marginVertical: -10,
  },
  value: {...type.small, fontWeight: '700'},
  range: {flexShrink: 0, marginLeft: 'auto', fontSize: 11, lineHeight: 16, fontWeight: '600'},
})
