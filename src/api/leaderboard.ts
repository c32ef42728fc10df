import {useQuery} from '@tanstack/react-query'
import {HOUR_MS, MINUTE_MS} from '@/data/durations'
import {apiClient, unwrap} from './client/client'

/** One ranking over one period. Those of one `tab` differ in the period only. */
export type LeaderboardCategory = {
  key: string
  tab: string
  icon: string
  label: string
  period_label: string
}

type CategoryList = {
  /** The category that each tab begins with. */
  tabs?: LeaderboardCategory[]
  all?: LeaderboardCategory[]
}

/** Counted, or in the server's own words. */
export type RankedValue = number | string

export type RankedUser = {
  user_id: number
  /** Equal values share one. */
  rank: number
  name: string
  avatar?: string | null
  value: RankedValue
  is_me: boolean
}

export type LeaderboardBoard = {
  top: RankedUser[]
  /** Null for who has nothing to be ranked by. */
  my_rank: number | null
  my_value: RankedValue | null
  in_top: boolean
  total_participants: number
  country_name: string
  category_meta: {icon: string; unit: string; label: string; period?: string | null}
}

const leaderboardApi = {
  categories: () => apiClient.get<{data: CategoryList}>('/leaderboard/categories'),
  get: (category: string) =>
    apiClient.get<{data: LeaderboardBoard}>('/leaderboard', {params: {category}}),
}

export const useLeaderboardCategories = () =>
  useQuery({
    queryKey: ['leaderboard-categories'],
    queryFn: async () => unwrap((await leaderboardApi.categories()).data),
    staleTime: HOUR_MS,
  })

export const useLeaderboard = (category: string, enabled: boolean) =>
  useQuery({
    queryKey: ['leaderboard', category],
    queryFn: async () => unwrap((await leaderboardApi.get(category)).data),
    staleTime: 5 * MINUTE_MS,
    enabled,
  })
