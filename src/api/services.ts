import {useMutation, useQuery} from '@tanstack/react-query'
import type {AxiosRequestConfig} from 'axios'
import {TOLD_TO_BUYERS} from '@/data/buyers'
import {MINUTE_MS} from '@/data/durations'
import {sum} from '@/data/figures'
import type {ServiceType} from '@/data/serviceTypes'
import type {TextKey} from '@/i18n'
import {formatVND} from '@/region'
import type {Saved} from './cache/adding'
import {eachOnce, type PageAnswer, type PageCounts, pageFrom} from './cache/listPages'
import {type LogEntry, vehicleLog} from './cache/vehicleLog'
import {apiClient, unwrap} from './client/client'
import {multipart, type Upload} from './client/multipart'
import type {ReminderSuggestion} from './reminders'

/** What the types of services are called on screen. */
export const LOAI_KEYS = {
  bao_duong: 'services.type_bao_duong',
  sua_chua: 'services.type_sua_chua',
  lop: 'services.type_lop',
  bao_hiem: 'reminders.type_bao_hiem',
  thue_xe: 'reminders.type_thue_xe',
  dang_kiem: 'reminders.type_dang_kiem',
  phi_van_hanh: 'services.type_phi_van_hanh',
  rua_xe: 'services.type_rua_xe',
  khac: 'reminders.type_khac',
} as const satisfies Record<ServiceType, TextKey>

/** A service, a repair or anything else that was paid for a vehicle. Distances are km. */
export type ServiceRecord = LogEntry & {
  /** The type. One that this version doesn't know is shown as it is. */
  loai: ServiceType | (string & {})
  /** What was done or paid for. */
  hang_muc: string
  /** The same in the language of the request, where the server knows it. */
  hang_muc_label?: string
  odometer?: number | null
  /** Worked out by the server for a record without odometer. */
  est_odo?: number | null
  /** What an electric vehicle drives on; in lists only. */
  is_charging?: boolean
  /** What to check in its odometer; in lists only. */
  warning?: string | null
  /** The cost, in the currency of the vehicle's region. */
  chi_phi?: number | null
  /** Where it was done. */
  noi_lam?: string | null
  /** A note. */
  ghi_chu?: string | null
}

/** An update replaces the record, so what was emptied is null. */
export type ServiceFields = Required<
  Omit<
    ServiceRecord,
    'id' | 'hang_muc_label' | 'est_odo' | 'is_charging' | 'warning' | 'dinh_kem_url'
  >
>

/** What the server counts over a vehicle's whole log. */
export type ServiceListMeta = {
  total?: number
  total_cost?: number
  count_with_cost?: number
}
export type ServiceList = {data: ServiceRecord[]; meta?: ServiceListMeta}

/** How a vehicle was looked after, and what that cost. */
export type Notebook = {services: ServiceRecord[]; cost: number}

/** What the server makes out on the picture of a receipt. */
export type ServiceReceiptReading = {
  /** The total. */
  tong_tien?: number | string | null
  /** That of the total, if the server knows it. */
  currency?: string | null
  /** The day. */
  ngay?: string | null
  /** What was done or paid for. */
  hang_muc?: string | null
}

export type GuideTopic = {
  /** The type of service. */
  loai: string
  icon: string
  label: string
  questions: string[]
}
export type LastService = Pick<ServiceRecord, 'chi_phi' | 'ngay'>

/** What to ask at the garage, in the language of the request. */
export type GarageGuide = {
  topics?: GuideTopic[]
  /** The last service of each type. */
  last_by_loai?: Partial<Record<string, LastService>>
}

const receiptField = (upload: Upload | null | undefined, field = 'dinh_kem') =>
  upload ? {field, upload, defaultName: 'receipt.jpg'} : undefined

type SavedMeta = {
  suggested_reminder?: ReminderSuggestion | null
  /** What looks mistyped in it. */
  warning?: string | null
}

const servicesApi = {
  list: (vehicle: number, page = 1) => servicesApi.within({vehicle, page}),
  within: (params: {vehicle: number; page: number; scope?: 'without_fuel'}) =>
    apiClient.get<PageAnswer<ServiceRecord, ServiceListMeta & PageCounts>>('/services', {params}),
  get: (id: number) => apiClient.get<{data: ServiceRecord}>(`/services/${id}`),
  create: async (data: ServiceFields, photo?: Upload | null, request?: AxiosRequestConfig) =>
    apiClient.post<Saved<ServiceRecord, SavedMeta>>(
      '/services',
      photo ? await multipart(data, receiptField(photo)) : data,
      request,
    ),
  update: async (
    id: number,
    data: ServiceFields,
    photo?: Upload | null,
    removePhoto: boolean = false,
  ) =>
    photo || removePhoto
      ? apiClient.post<{data: ServiceRecord}>(
          `/services/${id}`,
          await multipart(
            {_method: 'PUT', ...data, dinh_kem_xoa: removePhoto || null},
            receiptField(photo),
          ),
        )
      : apiClient.put<{data: ServiceRecord}>(`/services/${id}`, data),
  delete: (id: number) => apiClient.delete(`/services/${id}`),
  guide: (vehicle?: number) =>
    apiClient.get<{data: GarageGuide}>('/services/guide', vehicle ? {params: {vehicle}} : {}),
  garages: () => apiClient.get<{data: string[]}>('/services/garages'),
  catalog: (vehicle: number, loai: string) =>
    apiClient.get<{data: string[]}>('/services/catalog', {params: {vehicle, loai}}),
  receiptOcr: async (photo: Upload) =>
    apiClient.post<{data: ServiceReceiptReading}>(
      '/services/receipt-ocr',
      await multipart({}, receiptField(photo, 'anh')),
    ),
}

type NewService = ServiceFields & {photo?: Upload | null}
type ServiceChanges = NewService & {removePhoto?: boolean}

const log = vehicleLog({
  ...servicesApi,
  create: ({photo, ...data}: NewService, request) => servicesApi.create(data, photo, request),
  correct: (id, {photo, ...data}: NewService, before) =>
    servicesApi.update(id, data, photo, !photo && before.some(one => one.photo)),
  update: (id, {photo, removePhoto, ...data}: ServiceChanges) =>
    servicesApi.update(id, data, photo, removePhoto),
  record: 'service',
  log: 'services',
  canRepeat: true,
  // One phone calls it "Thay nhớt", another "Engine oil change": what was paid tells more than the words.
  isSame: (stored, {loai, hang_muc, chi_phi}) =>
    Number(stored.chi_phi ?? 0) === (chi_phi ?? 0) &&
    (chi_phi ? stored.loai === loai : stored.hang_muc === hang_muc),
  isLike: (stored, {hang_muc}) => stored.hang_muc === hang_muc,
  nameOf({hang_muc, chi_phi, ...entry}: ServiceRecord | NewService, region) {
    const name = ('hang_muc_label' in entry && entry.hang_muc_label) || hang_muc
    return chi_phi ? `${name} ${formatVND(chi_phi, region)}` : name
  },
})

export const {
  pageQuery: servicePage,
  useEntry: useService,
  useCreate: useCreateService,
  useUpdate: useUpdateService,
  useDelete: useDeleteService,
} = log

/** A vehicle's notebook: how it was looked after, newest first, as the page for buyers tells it. */
export const useDossierServices = (vehicleId: number | null | undefined) =>
  useQuery({
    queryKey: ['services', vehicleId, 'dossier'],
    queryFn: async (): Promise<Notebook> => {
      const scope = {vehicle: vehicleId as number, scope: 'without_fuel'} as const
      const load = async (page: number) =>
        pageFrom((await servicesApi.within({...scope, page})).data)
      const first = await load(1)
      const further = Array.from({length: (first.meta?.last_page ?? 1) - 1}, (_, at) =>
        load(at + 2),
      )
      const pages = [first, ...(await Promise.all(further))]
      const data = eachOnce(
        pages.flatMap(page => page.data),
        ({id}) => id,
      ).filter(({loai}) => TOLD_TO_BUYERS.includes(loai))
      return {
        services: data.sort((one, other) => compare(dayOf(other), dayOf(one))),
        cost: sum(data.map(({chi_phi}) => Number(chi_phi ?? 0))),
      }
    },
    enabled: !!vehicleId,
  })

const compare = (one: string, other: string) => (one < other ? -1 : one > other ? 1 : 0)

/** Older records call the day `date`. */
const dayOf = ({ngay, date}: ServiceRecord & {date?: string}) => ngay ?? date ?? ''

const NAMES_STAY_FRESH_MS = 5 * MINUTE_MS

/** Where services were done lately, for any vehicle. */
export const useRecentGarages = () =>
  useQuery({
    queryKey: ['services', 'garages'],
    queryFn: async () => unwrap((await servicesApi.garages()).data),
    staleTime: NAMES_STAY_FRESH_MS,
  })

/** What can be logged for a vehicle under one type. */
export const useServiceCatalog = (vehicleId: number | undefined, loai: string) =>
  useQuery({
    queryKey: ['services', 'catalog', vehicleId, loai],
    queryFn: async () => unwrap((await servicesApi.catalog(vehicleId as number, loai)).data),
    staleTime: NAMES_STAY_FRESH_MS,
    enabled: !!vehicleId,
  })

/** The guide says what was paid last, so each vehicle has its own. */
export const useGarageGuide = (vehicleId: number | undefined, enabled: boolean) =>
  useQuery({
    queryKey: ['services', 'guide', vehicleId],
    queryFn: async () => unwrap<GarageGuide>((await servicesApi.guide(vehicleId)).data),
    enabled,
  })

export const useServiceReceiptOcr = () =>
  useMutation({
    mutationFn: async (photo: Upload) => unwrap((await servicesApi.receiptOcr(photo)).data),
  })
