import {StyleSheet, View} from 'react-native'
import type {LeaderboardBoard} from '@/api/leaderboard'
import {DARK_INK, GradientCard} from '@/components/cards/GradientCard'
import {GOLD, PALE, WHITE} from '@/components/cards/HeroCard'
import {Icon} from '@/components/icons/Icon'
import {IconText} from '@/components/icons/IconText'
import {radius, space} from '@/components/look'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {useValueText} from './useValueText'

/** As many as a board lists. */
export const TOP = {n: 10}
const PODIUM = 3

/** Where the user stands, and what to do for more. */
export function OwnRank({board}: {board: LeaderboardBoard}) {
  const t = useT()
  const valueText = useValueText()
  const {my_rank: rank, my_value, in_top, total_participants, country_name, category_meta} = board
  const {unit, label, period} = category_meta
  if (rank === null) {
    return (
      <View style={styles.words}>
        <Icon name="flag-checkered" size={24} color={PALE} />
        <Text kind="strong" color={WHITE} centred>
          {t('leaderboard.not_ranked_yet')}
        </Text>
        <Text kind="small" color={PALE} centred>
          {t('leaderboard.hero_no_data_hint')}
        </Text>
      </View>
    )
  }
  return (
    <View style={styles.words}>
      {rank > PODIUM && (
        <GradientCard shade={[GOLD, '#f97316']} style={styles.badge}>
          <Text kind="heading" color={DARK_INK} maxFontSizeMultiplier={1.2}>
            #{rank}
          </Text>
        </GradientCard>
      )}
      <Text kind="strong" color={WHITE} centred>
        {valueText(my_value, unit)} · {label}
        {period ? ` (${period})` : ''}
      </Text>
      <Text kind="small" color={PALE} centred>
        {t('leaderboard.total_participants_market', {n: total_participants, market: country_name})}
      </Text>
      {rank > PODIUM &&
        (in_top ? (
          <GradientCard shade={[GOLD, GOLD]} style={styles.chip}>
            <IconText bold kind="small" color={DARK_INK} icon="fire">
              {t('leaderboard.in_top', TOP)}
            </IconText>
          </GradientCard>
        ) : (
          <Text kind="small" color={GOLD} centred>
            {t('leaderboard.keep_going', TOP)}
          </Text>
        ))}
    </View>
  )
}

const styles = StyleSheet.create({
  words: {alignItems: 'center', gap: space.xs},
  badge: {
    width: 56,
    height: 56,
    marginBottom: space.xs,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
  },
  chip: {
    marginTop: space.xs,
    paddingHorizontal: space.m,
    paddingVertical: space.xs,
    borderRadius: radius.l,
  },
})
