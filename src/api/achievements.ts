import {useQuery} from '@tanstack/react-query'
import {apiClient, unwrap} from './client/client'

export type Badge = {
  key: string
  /** The group that it stands in, from 1 to 4. */
  tier: number
  earned: boolean
  /** A secret until it is earned. */
  hidden: boolean
  icon: string
  title: string
  desc?: string | null
  progress?: string | null
}

export type Level = {
  level: number
  name: string
  /** A word of the server's, or a colour as "#rrggbb". */
  color: string
  icon: string
  is_max: boolean
  /** How many badges it takes to reach this level, and the next one. */
  span_from: number
  span_to: number
  to_next: number
  next_name?: string | null
}

export type LevelStep = {
  n: number
  name: string
  icon: string
  /** How many badges it takes. */
  min: number
  reached: boolean
  current: boolean
}

/** Its texts may be Vietnamese, whatever the language of the app. */
export type AchievementsSummary = {
  badges?: Badge[]
  earned?: number
  total?: number
  /** Names of the groups. */
  tiers?: Partial<Record<string, string>>
  level?: Level | null
  levels?: LevelStep[]
}

const achievementsApi = {
  get: () => apiClient.get<{data: AchievementsSummary}>('/achievements'),
}

export const useAchievements = () =>
  useQuery({
    queryKey: ['achievements'],
    queryFn: async () => unwrap((await achievementsApi.get()).data),
  })
