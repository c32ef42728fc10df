import {useQuery} from '@tanstack/react-query'
import {HOUR_MS} from '@/data/durations'
import {apiClient, withList} from './client/client'

/** Cars and motorbikes. */
export const VEHICLE_TYPES = ['oto', 'xe_may'] as const
/** Speed, alcohol, lights and signs, lanes, stopping and parking, turning and giving way, others. */
export const VIOLATION_GROUPS = [
  'toc_do',
  'nong_do_con',
  'den_bien_bao',
  'lan_duong',
  'dung_do',
  're_nhuong_duong',
  'khac',
] as const

export type VehicleType = (typeof VEHICLE_TYPES)[number]
export type ViolationGroup = (typeof VIOLATION_GROUPS)[number]

export type TrafficFine = {
  id: number | string
  /** For which vehicles. */
  loai_xe: VehicleType
  /** The group. */
  nhom: ViolationGroup
  /** What the driver did. */
  hanh_vi: string
  /** The lowest fine, in dong. */
  muc_phat_tu: number
  /** The highest fine, in dong. */
  muc_phat_den: number
  /** Points taken off the driving licence. */
  diem_tru_gplx?: number | null
  /** The law that says so. */
  can_cu_phap_ly: string
}

type Answer = {data: TrafficFine[]}

const trafficFinesApi = {
  list: () => apiClient.get<Answer>('/traffic-fines'),
}

/** The whole table: it is searched on the phone. */
export const useTrafficFines = () =>
  useQuery({
    queryKey: ['traffic-fines'],
    queryFn: async () => withList((await trafficFinesApi.list()).data).data,
    staleTime: HOUR_MS,
  })
