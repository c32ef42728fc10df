import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import type {Compared, YearReport} from '@/api/yearReport'
import {Ground} from '@/components/cards/Ground'
import {radius, space, tintOn} from '@/components/look'
import {Text} from '@/components/Text'
import {type TextKey, useT} from '@/i18n'
import {useLetterSize} from '@/platform/letters'
import {ECONOMY_LABEL, type Figure, formatShort, l100ToEconomy, NO_VALUE} from '@/region'
import {useFormat, useRegion} from '@/stores/region'
import {useColors} from '@/stores/theme'
import {fmtPct, SectionCard} from '../reportCards'
import {decimalsOf, differenceIn} from './series'

/** Beside other people's vehicles of the same model. */
export function Community({community}: {community: NonNullable<YearReport['community']>}) {
  const t = useT()
  const {model, sample, mine, other} = community
  return (
    <SectionCard title={t('reports.benchmark_title')}>
      <Text kind="small" tone="quiet">
        {t('reports.benchmark_subtitle', {model: model ?? '?', count: sample ?? '?'})}
      </Text>
      <Tiles>
        <Consumption labelKey="reports.your_vehicle" l100={mine} />
        <Consumption labelKey="reports.community_avg" l100={other} />
        <Difference
          labelKey="reports.vs_label"
          compared={community}
          better="reports.saves_more"
          worse="reports.consumes_more"
        />
      </Tiles>
    </SectionCard>
  )
}

export function Issues({issues}: {issues: NonNullable<YearReport['issues']>}) {
  const t = useT()
  const {days, hasOwn, others} = issues
  return (
    <SectionCard title={t('reports.issue_rate_title')}>
      <Text kind="small" tone="quiet">
        {t('reports.issue_rate_subtitle', {days: days ?? '?'})}
      </Text>
      <Tiles>
        <Tile
          labelKey="reports.your_vehicle"
          value={t(hasOwn ? 'reports.issue_rate_own_yes' : 'reports.issue_rate_own_no')}
          judged={hasOwn ? 'error' : 'success'}
        />
        <Tile
          labelKey="reports.community_avg"
          value={`${formatShort(Number(others ?? 0), 1)}%`}
          caption={t('reports.issue_rate_peer_sub')}
        />
      </Tiles>
    </SectionCard>
  )
}

type OfficialProps = {official: NonNullable<YearReport['official']>; isPast: boolean}

/** In the running year by what the vehicle used lately, as on Home. */
export function BesideOfficial({official, isPast}: OfficialProps) {
  const t = useT()
  return (
    <SectionCard title={t('reports.actual_vs_spec')}>
      <Tiles>
        <Consumption
          labelKey={isPast ? 'reports.actual' : 'reports.actual_lately'}
          l100={official.mine}
        />
        <Consumption labelKey="reports.manufacturer_spec" l100={official.other} />
        <Difference
          labelKey="reports.difference"
          compared={official}
          better="reports.better_than_spec"
          worse="reports.worse_than_spec"
        />
      </Tiles>
    </SectionCard>
  )
}

const Tiles = (props: {children: ReactNode}) => <View style={styles.tiles} {...props} />

type TileProps = {
  labelKey: TextKey
  value: string
  caption?: string
  /** Whether that is good or bad. */
  judged?: 'success' | 'error'
}

function Tile({labelKey, value, caption, judged}: TileProps) {
  const t = useT()
  const colors = useColors()
  const flexBasis = 88 * useLetterSize()
  const ground = judged ? tintOn(colors.surface, colors[judged], 0.12) : colors.background
  return (
    <Ground color={ground} style={[styles.tile, {flexBasis}]}>
      <Text kind="caption" tone="quiet" centred>
        {t(labelKey)}
      </Text>
      <View style={!caption && styles.alone}>
        <Text kind="heading" tone={judged} centred>
          {value}
        </Text>
        {!!caption && (
          <Text kind="caption" tone={judged ?? 'quiet'} centred>
            {caption}
          </Text>
        )}
      </View>
    </Ground>
  )
}

function Consumption({labelKey, l100}: {labelKey: TextKey; l100: Figure}) {
  const {economy} = useRegion()
  const {formatNumber} = useFormat()
  const value = l100 == null ? null : l100ToEconomy(Number(l100), economy)
  return (
    <Tile
      labelKey={labelKey}
      value={value === null ? NO_VALUE : formatNumber(value, decimalsOf(economy))}
      caption={ECONOMY_LABEL[economy]}
    />
  )
}

type DifferenceProps = {labelKey: TextKey; compared: Compared; better: TextKey; worse: TextKey}

function Difference({labelKey, compared, better, worse}: DifferenceProps) {
  const t = useT()
  const {economy} = useRegion()
  const isWorse = Number(compared.diff ?? 0) > 0
  return (
    <Tile
      labelKey={labelKey}
      value={fmtPct(differenceIn(compared, economy))}
      caption={t(isWorse ? worse : better)}
      judged={isWorse ? 'error' : 'success'}
    />
  )
}

const styles = StyleSheet.create({
  tiles: {flexDirection: 'row', flexWrap: 'wrap', gap: space.s},
  tile: {
    flexGrow: 1,
    justifyContent: 'space-between',
    gap: space.xs,
    padding: space.s,
    borderRadius: radius.control,
  },
  alone: {flexGrow: 1, justifyContent: 'center'},
})
