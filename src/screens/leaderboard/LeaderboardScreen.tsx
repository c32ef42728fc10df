import type {NativeStackScreenProps} from '@react-navigation/native-stack'
import {ScrollView, StyleSheet, useWindowDimensions, View} from 'react-native'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import {type LeaderboardBoard, useLeaderboard, useLeaderboardCategories} from '@/api/leaderboard'
import {HeroCard} from '@/components/cards/HeroCard'
import {Segments} from '@/components/choices/Segments'
import {Icon} from '@/components/icons/Icon'
import {contentWide, space} from '@/components/look'
import {Page} from '@/components/page/Page'
import {Refresh} from '@/components/page/Refresh'
import {TopBar} from '@/components/page/TopBar'
import {NotLoaded} from '@/components/states/NotLoaded'
import {useStateFor} from '@/components/useStateFor'
import {useT} from '@/i18n'
import type {RootRoutes} from '@/navigation/routes'
import {CategoryTabs} from './CategoryTabs'
import {ConfettiBurst} from './ConfettiBurst'
import {OwnRank} from './OwnRank'
import {Podium} from './Podium'
import {RankList} from './RankList'
import {podiumOf} from './rankGroups'
import {useCelebration} from './useCelebration'

type Props = NativeStackScreenProps<RootRoutes, 'Leaderboard'>

const DEFAULT_CATEGORY = 'total_days'

/** How the user does among the others of the same country. */
export default function LeaderboardScreen({route}: Props) {
  const t = useT()
  const {bottom} = useSafeAreaInsets()
  const {width, height} = useWindowDimensions()
  // A link opened over this screen brings params of its own.
  const [selected, select] = useStateFor(
    route.params,
    () => route.params?.category ?? DEFAULT_CATEGORY,
  )
  const categories = useLeaderboardCategories()
  const {tabs = [], all = []} = categories.data ?? {}
  const current = all.find(({key}) => key === selected) ?? tabs[0]
  const periods = all.filter(({tab}) => tab === current?.tab)
  const board = useLeaderboard(selected, !!current)
  const isCelebrated = useCelebration(selected, board.data?.my_rank)

  const retry = () => (current ? board.refetch() : categories.refetch())
  const hasFailed = current ? board.isError : categories.isError || categories.isSuccess
  return (
    <Page>
      <TopBar title={t('leaderboard.title')}>
        <View style={styles.trophy}>
          <Icon name="trophy" size={20} color="#f59e0b" />
        </View>
      </TopBar>
      {current && (
        <View style={[styles.choice, width > height && styles.low]}>
          <CategoryTabs tabs={tabs} selected={current.tab} onSelect={select} />
          {periods.length > 1 && (
            <View style={styles.periods}>
              <Segments
                choices={periods.map(({key, period_label}) => ({id: key, label: period_label}))}
                selectedId={selected}
                onSelect={select}
              />
            </View>
          )}
        </View>
      )}
      {board.data ? (
        <ScrollView
          key={selected}
          refreshControl={<Refresh refreshing={board.isFetching} onRefresh={board.refetch} />}
          contentContainerStyle={[styles.column, {paddingBottom: space.xl + bottom}]}
        >
          <Board board={board.data} isCelebrated={isCelebrated} />
        </ScrollView>
      ) : (
        <NotLoaded isError={hasFailed} refetch={retry} />
      )}
    </Page>
  )
}

function Board({board, isCelebrated}: {board: LeaderboardBoard; isCelebrated: boolean}) {
  const {podium, others} = podiumOf(board.top)
  return (
    <>
      <HeroCard>
        {podium.length > 0 && <Podium groups={podium} unit={board.category_meta.unit} />}
        <OwnRank board={board} />
        {isCelebrated && <ConfettiBurst />}
      </HeroCard>
      {(others.length > 0 || !podium.length) && (
        <RankList users={others} meta={board.category_meta} />
      )}
    </>
  )
}

const styles = StyleSheet.create({
  trophy: {paddingRight: space.l},
  choice: {...contentWide, gap: space.s, paddingTop: space.m},
  // A phone on its side has no height to give away.
  low: {flexDirection: 'row', alignItems: 'center'},
  periods: {minWidth: 300, paddingHorizontal: space.l},
  column: {...contentWide, padding: space.l, gap: space.l},
})
