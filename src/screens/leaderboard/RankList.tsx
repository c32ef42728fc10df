import {StyleSheet, View} from 'react-native'
import type {LeaderboardBoard, RankedUser} from '@/api/leaderboard'
import {Card} from '@/components/cards/Card'
import {GOLD} from '@/components/cards/HeroCard'
import {Avatar} from '@/components/icons/Avatar'
import {safeFaIcon} from '@/components/icons/Icon'
import {IconText} from '@/components/icons/IconText'
import {useTone} from '@/components/ink'
import {space} from '@/components/look'
import {SectionTitle} from '@/components/page/SectionTitle'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {TOP} from './OwnRank'
import {useValueText} from './useValueText'

type Props = {users: readonly RankedUser[]; meta: LeaderboardBoard['category_meta']}

/** Who comes after the podium; without anybody, that the board is still empty. */
export function RankList({users, meta}: Props) {
  const t = useT()
  return (
    <View style={styles.list}>
      <SectionTitle>{t('leaderboard.top_n_label', {...TOP, label: meta.label})}</SectionTitle>
      {users.map(user => (
        <RankRow key={user.user_id} user={user} meta={meta} />
      ))}
      {!users.length && (
        <Card>
          <Text tone="quiet" centred>
            {t('leaderboard.empty')}
          </Text>
        </Card>
      )}
    </View>
  )
}

function RankRow({user, meta}: {user: RankedUser; meta: Props['meta']}) {
  const valueText = useValueText()
  const quiet = useTone('quiet')
  return (
    <Card style={[styles.row, user.is_me && styles.mine]}>
      <Text bold tone="quiet" style={styles.rank}>
        {user.rank}
      </Text>
      <Avatar user={user} size={36} />
      <View style={styles.words}>
        <Text bold={user.is_me} numberOfLines={1} style={styles.name}>
          {user.name}
        </Text>
        <IconText bold kind="small" icon={safeFaIcon(meta.icon)} iconColor={quiet}>
          {valueText(user.value, meta.unit)}
        </IconText>
      </View>
    </Card>
  )
}

const styles = StyleSheet.create({
  list: {gap: space.s},
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.m,
    paddingVertical: space.s,
  },
  mine: {borderColor: GOLD, borderWidth: 2},
  rank: {minWidth: 26, textAlign: 'center'},
  // With large letters the value stands below the name.
  words: {
    flex: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: space.s,
  },
  name: {flexGrow: 1, flexShrink: 1},
})
