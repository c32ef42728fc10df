import {ScrollView, StyleSheet} from 'react-native'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import {type AchievementsSummary, useAchievements} from '@/api/achievements'
import {contentWide, space} from '@/components/look'
import {Page} from '@/components/page/Page'
import {Refresh} from '@/components/page/Refresh'
import {TopBar} from '@/components/page/TopBar'
import {NotLoaded} from '@/components/states/NotLoaded'
import {useLang, useT} from '@/i18n'
import {BadgeGroup} from './BadgeGroup'
import {LevelCard} from './LevelCard'
import {localizeAchievementText} from './localizeAchievementText'

/** The badges of the account, and the level that they make. */
export default function AchievementsScreen() {
  const t = useT()
  const {bottom} = useSafeAreaInsets()
  const {data, isError, isFetching, refetch} = useAchievements()
  return (
    <Page>
      <TopBar title={t('achievements.title')} />
      {data ? (
        <ScrollView
          refreshControl={<Refresh refreshing={isFetching} onRefresh={refetch} />}
          contentContainerStyle={[styles.column, {paddingBottom: space.xl + bottom}]}
        >
          <Summary summary={data} />
        </ScrollView>
      ) : (
        <NotLoaded isError={isError} refetch={refetch} />
      )}
    </Page>
  )
}

const TIERS = [1, 2, 3, 4]

function Summary({summary}: {summary: AchievementsSummary}) {
  const t = useT()
  const lang = useLang()
  const {level, tiers} = summary
  const badges = summary.badges ?? []
  return (
    <>
      {level && (
        <LevelCard
          level={level}
          earned={summary.earned ?? 0}
          total={summary.total ?? badges.length}
          levels={summary.levels ?? []}
        />
      )}
      {TIERS.map(tier => {
        const group = badges.filter(badge => badge.tier === tier)
        const name = localizeAchievementText(tiers?.[tier], 'title', lang, t)
        return (
          group.length > 0 && (
            <BadgeGroup
              key={tier}
              tier={tier}
              name={name || t('achievements.tier_group', {n: tier})}
              badges={group}
            />
          )
        )
      })}
    </>
  )
}

const styles = StyleSheet.create({
  column: {...contentWide, padding: space.l, gap: space.xl},
})
