import {useQuery} from '@tanstack/react-query'
import {apiClient} from './client/client'

/** Work that comes round again. Distances are km. */
export type ScheduleItem = {
  /** What is to be done. */
  hang_muc: string
  /** The same in the language of the request. */
  hang_muc_label?: string
  interval_km?: number | null
  /** The interval in months. */
  interval_thang?: number | null
  /** "spec" for the maker's own figures; anything else is an estimate. */
  source: string
  confidence: string
  /** What it usually costs, in the currency of the owner's vehicle of that model. */
  cost?: {median: number; count: number} | null
}

/** Where a vehicle of the account stands on its schedule. */
export type SchedulePosition = {
  vehicle_id: number
  /** What its owner calls it. */
  ten: string
  odo?: number | null
  next_checkpoint?: number | null
  remaining_km?: number | null
  tracked?: Partial<Record<string, boolean>>
  done?: Partial<Record<string, boolean>>
}

/** What one version of a model needs, and when. */
export type MaintenanceSpec = {
  id: number
  year_label: string
  version?: string | null
  is_ev?: boolean
  is_hybrid?: boolean
  personalization?: SchedulePosition | null
  routine: ScheduleItem[]
  /** By the odometer at which the work falls due. */
  by_km: Record<string, ScheduleItem[]>
  by_time: ScheduleItem[]
}

export type MaintenanceSchedule = {
  brand?: {name: string}
  model?: {name: string}
  specs: MaintenanceSpec[]
}

/** The usual maintenance of a catalogue's model. */
export const useMaintenanceSchedule = (modelId: number | undefined) =>
  useQuery({
    queryKey: ['maintenance-schedule', modelId],
    queryFn: async () =>
      (await apiClient.get<{data: MaintenanceSchedule}>(`/vehicle-specs/${modelId}/schedule`)).data
        .data,
    retry: false,
    enabled: !!modelId,
  })
