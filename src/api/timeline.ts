import {queryOptions} from '@tanstack/react-query'
import {type PageAnswer, type PageCounts, pageFrom} from './cache/listPages'
import {apiClient} from './client/client'
import type {Refuel} from './refuels'
import type {ServiceRecord} from './services'

/** Something that was logged for a vehicle. Refuels and services come with all their own fields. */
export type TimelineEntry = {
  /** The server may have kinds that this version doesn't know. */
  type: 'refuel' | 'service' | 'odometer' | (string & {})
  id: number
  /** A day, or a moment. */
  date: string
  title?: string | null
  /** What else there is to say, with " · " between the parts. */
  detail?: string | null
  odometer?: number | null
  cost?: number | null
}
export type LogKind = 'refuel' | 'service'

export const isRefuel = (entry: TimelineEntry): entry is TimelineEntry & Refuel =>
  entry.type === 'refuel'
export const isService = (entry: TimelineEntry): entry is TimelineEntry & ServiceRecord =>
  entry.type === 'service'

const timelineApi = {
  list: (vehicle: number, page = 1, type?: LogKind) =>
    apiClient.get<PageAnswer<TimelineEntry, PageCounts>>('/timeline', {
      params: {vehicle, page, type},
    }),
}

/** A page of a vehicle's journal, newest first: everything, or one kind. */
export const timelinePage = (vehicleId: number | undefined, page: number, type?: LogKind) =>
  queryOptions({
    queryKey: ['timeline', vehicleId, page, type],
    queryFn: async () => pageFrom((await timelineApi.list(vehicleId as number, page, type)).data),
    enabled: !!vehicleId,
  })

/** A refuel and a service may have the same id. */
export const timelineKey = ({type, id}: TimelineEntry): string => `${type}-${id}`
