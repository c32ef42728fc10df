import {Fragment, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import type {DashboardData} from '@/api/home'
import {figureWidth} from '@/components/cards/figureWidth'
import {space} from '@/components/look'
import {Span, Text} from '@/components/Text'
import {useT} from '@/i18n'
import {useLetterSize} from '@/platform/letters'
import {DISTANCE_LABEL, ECONOMY_LABEL, l100ToEconomy} from '@/region'
import {useFormat, useRegion} from '@/stores/region'
import {useColors} from '@/stores/theme'
import {AnimatedNumber} from './AnimatedNumber'

const COLUMNS = [
  {
    key: 'this_month',
    label: 'home.stat_this_month',
    charging: 'home.stat_this_month_dien',
    flex: 1.75,
  },
  {
    key: 'consumption',
    label: 'home.stat_consumption',
    charging: 'home.stat_consumption_dien',
    flex: 1.5,
  },
  {key: 'all_time', label: 'home.stat_total', charging: 'home.stat_total_dien', flex: 1.75},
] as const

/** On each side of a divider. */
const GAP = 6

type Kind = 'strong' | 'small'

type Props = {data: DashboardData | undefined; isCharged: boolean}

/** What fuel or charging cost this month and in all, with the consumption between them. */
export function Figures({data, isCharged}: Props) {
  const t = useT()
  const {border} = useColors()
  const labels = COLUMNS.map(({label, charging}) => t(isCharged ? charging : label))
  const {kind, onLayout} = useFittingKind(data, labels)
  const isStacked = !kind
  return (
    <View onLayout={onLayout} style={[styles.figures, isStacked ? styles.rows : styles.columns]}>
      {COLUMNS.map(({key, flex}, place) => (
        <Fragment key={key}>
          {place > 0 && !isStacked && <View style={[styles.divider, {backgroundColor: border}]} />}
          <View style={isStacked ? styles.row : [styles.column, {flex}]}>
            <Text bold kind="tiny" tone="quiet" style={styles.label}>
              {labels[place]}
            </Text>
            {key !== 'consumption' ? (
              <Money spent={data?.[key]} kind={kind ?? 'strong'} />
            ) : isCharged ? (
              <ChargePerDistance data={data} kind={kind ?? 'strong'} />
            ) : (
              <Economy data={data} kind={kind ?? 'strong'} />
            )}
          </View>
        </Fragment>
      ))}
    </View>
  )
}

const KINDS: readonly Kind[] = ['strong', 'small']

/** How wide a capital of the labels is at most, with the space behind it. */
const CAPITAL = 8.2

/** The size in which every figure has room in its column; none when they must stand below each other. */
function useFittingKind(data: DashboardData | undefined, labels: readonly string[]) {
  const {formatVND} = useFormat()
  const letterSize = useLetterSize()
  const [width, setWidth] = useState(Number.POSITIVE_INFINITY)
  const amounts = [data?.this_month, data?.all_time].map(spent => formatVND(spent?.tong_tien ?? 0))
  const gaps = space.l + space.s + 4 * GAP + 2
  const columns = COLUMNS.map(({flex}) => ((width - gaps) * flex) / 5)
  const fitting = KINDS.find(kind =>
    amounts.every(amount => figureWidth(amount, kind) * letterSize <= (columns[0] ?? 0)),
  )
  // A label takes several lines, but no word of it does.
  const hasWords = labels.every((label, place) =>
    label.split(' ').every(word => word.length * CAPITAL * letterSize <= (columns[place] ?? 0)),
  )
  return {
    kind: hasWords ? fitting : undefined,
    onLayout: ({nativeEvent}: {nativeEvent: {layout: {width: number}}}) =>
      setWidth(nativeEvent.layout.width),
  }
}

type FigureProps = {kind: Kind}

const Unknown = ({kind}: FigureProps) => (
  <Text bold kind={kind}>
    -
  </Text>
)

function Money({spent, kind}: FigureProps & {spent: DashboardData['this_month']}) {
  const {formatVND} = useFormat()
  if (!spent) return <Unknown kind={kind} />
  return <AnimatedNumber kind={kind} value={Number(spent.tong_tien ?? 0)} formatter={formatVND} />
}

function Economy({data, kind}: FigureProps & {data: DashboardData | undefined}) {
  const l100 = data?.consumption
  const {economy} = useRegion()
  const {formatNumber} = useFormat()
  if (l100 == null) return <Unknown kind={kind} />
  const value = l100ToEconomy(Number(l100), economy)
  return (
    <Text bold kind={kind}>
      {data?.consumption_estimated && '~'}
      {value === null ? '—' : formatNumber(value, 1)}
      <Unit>{` ${ECONOMY_LABEL[economy]}`}</Unit>
    </Text>
  )
}

/** What an electric vehicle takes is known in money alone. */
function ChargePerDistance({data, kind}: FigureProps & {data: DashboardData | undefined}) {
  const {distance} = useRegion()
  const {formatCostPerDistance} = useFormat()
  const perKm = data?.charge_per_km
  if (perKm == null) return <Unknown kind={kind} />
  return (
    <Text bold kind={kind}>
      {formatCostPerDistance(perKm)}
      <Unit>{`/${DISTANCE_LABEL[distance]}`}</Unit>
    </Text>
  )
}

const Unit = ({children}: {children: string}) => (
  <Span kind="tiny" tone="quiet" style={styles.unit}>
    {children}
  </Span>
)

const styles = StyleSheet.create({
  figures: {paddingLeft: space.l, paddingRight: space.s, paddingVertical: space.s},
  columns: {flexDirection: 'row', gap: GAP},
  rows: {gap: space.xs, paddingRight: space.l},
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: space.m,
  },
  // The figures stand in one line, however many lines a label takes.
  column: {justifyContent: 'space-between'},
  divider: {width: 1},
  label: {letterSpacing: 0.5},
  unit: {fontWeight: '400'},
})
