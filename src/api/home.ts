import {useQuery} from '@tanstack/react-query'
import {apiClient, unwrap} from './client/client'
import type {HealthOrgan} from './health'
import type {Refuel} from './refuels'

export type Spending = {
  /** What was paid in total. */
  tong_tien?: number | string
  /** Litres in total. */
  tong_lit?: number
  /** How often the vehicle was refuelled. */
  so_lan?: number
}

/** Something worth doing today, in the server's words. */
export type HomeSuggestion = {
  key?: string
  severity?: string
  /** With or without a leading "fa-". */
  icon?: string
  title: string
  why?: string
  /** The topic, which decides where it leads. */
  covers?: string
}

type Month = {
  /** What it cost in total. */
  tong_tien: number
}

/** What the server makes of a vehicle's log. Money is the vehicle's own, distances are km. */
export type DashboardData = {
  this_month?: Spending | null
  last_month?: Spending | null
  all_time?: Spending | null
  /** L/100 km */
  consumption?: number | string | null
  consumption_estimated?: boolean
  /** What charging costs, for an electric vehicle. */
  charge_per_km?: number | null
  /** Each one up to this month. */
  recent_months?: Month[] | null
  /** One for each refuel. */
  recent_consumption_points?: (Pick<Refuel, 'ngay'> & {l100: number})[] | null
  suggestions?: HomeSuggestion[] | null
  /** As the health check judges them. */
  organs?: HealthOrgan[]
  /** The next refuel; its day is missing where the vehicle seems to stand. */
  prediction?: {days_left: number | null; next_odo: number; cost: number} | null
}

export const dashboardApi = {
  get: (vehicle?: number | null, scope?: string) =>
    apiClient.get<{data?: DashboardData}>('/dashboard', {
      params: {vehicle: vehicle || undefined, scope: scope || undefined},
    }),
}

type Options = {enabled?: boolean; homeScope?: boolean}

export const useDashboard = (
  vehicleId: number | null | undefined,
  {enabled = true, homeScope = false}: Options = {},
) =>
  useQuery({
    queryKey: ['dashboard', vehicleId, homeScope ? 'home' : 'full'],
    queryFn: async () => (await dashboardApi.get(vehicleId, homeScope ? 'home' : undefined)).data,
    select: (body): DashboardData => unwrap<DashboardData>(body) ?? {},
    retry: 1,
    enabled,
  })
