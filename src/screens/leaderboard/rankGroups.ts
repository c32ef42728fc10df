import type {RankedUser} from '@/api/leaderboard'

/** Everybody who shares a rank. */
export type RankGroup = {rank: number; members: [RankedUser, ...RankedUser[]]}

const PLACES = 3

/** The first three groups, and everybody after them. */
export function podiumOf(top: readonly RankedUser[]): {podium: RankGroup[]; others: RankedUser[]} {
  const groups: RankGroup[] = []
  for (const user of top) {
    const last = groups.at(-1)
    if (last?.rank === user.rank) last.members.push(user)
    else groups.push({rank: user.rank, members: [user]})
  }
  return {
    podium: groups.slice(0, PLACES),
    others: groups.slice(PLACES).flatMap(({members}) => members),
  }
}
