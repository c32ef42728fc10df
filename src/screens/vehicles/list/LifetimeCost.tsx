import {StyleSheet, View} from 'react-native'
import type {CostSummary} from '@/api/vehicles'
import {space} from '@/components/look'
import {Fold} from '@/components/page/Fold'
import {Spinner} from '@/components/states/Spinner'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {useFormat} from '@/stores/region'
import {useColors} from '@/stores/theme'
import {StatusLine} from './StatusLine'

type Props = {
  /** Absent while it loads. */
  cost: CostSummary | undefined
  /** Set when other rows stand above. */
  below: boolean
}

/** What a vehicle has cost so far. */
export function LifetimeCost({cost, below}: Props) {
  const t = useT()
  const {border, textSecondary} = useColors()
  return (
    <Fold
      style={below && [styles.ruled, {borderTopColor: border}]}
      head={
        <StatusLine
          icon="chart-pie"
          color={textSecondary}
          text={t('vehicle_card.lifetime_toggle')}
        />
      }
    >
      {cost ? <Figures cost={cost} /> : <Spinner style={styles.waiting} />}
    </Fold>
  )
}

function Figures({cost}: {cost: CostSummary}) {
  const t = useT()
  const {border} = useColors()
  const {formatKm, formatVND} = useFormat()
  return (
    <View style={styles.figures}>
      <Figure label={t('vehicle_card.lifetime_fuel')} value={formatVND(cost.fuel)} />
      <Figure label={t('vehicle_card.lifetime_service')} value={formatVND(cost.service)} />
      <Figure label={t('vehicle_card.lifetime_km')} value={formatKm(cost.km)} />
      <View style={[styles.ruled, styles.total, {borderTopColor: border}]}>
        <Figure bold label={t('vehicle_card.lifetime_total_label')} value={formatVND(cost.total)} />
      </View>
    </View>
  )
}

const Figure = ({label, value, bold}: {label: string; value: string; bold?: boolean}) => (
  <View accessible style={styles.row}>
    <Text bold={bold} tone={bold ? 'plain' : 'quiet'}>
      {label}
    </Text>
    <Text bold={bold} style={styles.value}>
      {value}
    </Text>
  </View>
)

const styles = StyleSheet.create({
  ruled: {borderTopWidth: 1},
  waiting: {paddingBottom: space.m},
  figures: {
    // Below the words of the head.
    paddingLeft: space.l + 18 + space.m,
    paddingRight: space.l,
    paddingBottom: space.m,
    gap: 6,
  },
  // Large letters put the figure below its name.
  row: {flexDirection: 'row', flexWrap: 'wrap', columnGap: space.m},
  total: {marginTop: 2, paddingTop: space.s},
  value: {marginLeft: 'auto', fontVariant: ['tabular-nums']},
})
