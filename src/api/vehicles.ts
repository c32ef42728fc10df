import {queryOptions, useMutation, useQuery} from '@tanstack/react-query'
import type {AxiosRequestConfig} from 'axios'
import {translate} from '@/i18n'
import {json} from '@/platform/stores/shapes'
import {stored} from '@/platform/stores/stored'
import type {Market} from '@/region'
import {useAdding} from './cache/adding'
import {changed, newestOf} from './cache/changes'
import {useDeleting} from './cache/deleting'
import {withNew} from './cache/listPages'
import {untilAnswered} from './cache/lostAnswer'
import {filledUp} from './cache/merging'
import {isWorthRetrying, queryClient} from './cache/queryClient'
import {useUpdating} from './cache/updating'
import {apiClient, listIn, statusOf, unwrap} from './client/client'
import {multipart, type Upload} from './client/multipart'
import {sessionNumber} from './client/session'
import type {VehicleHealth} from './health'

/** Names that older records use for the same things; read them through `vehicleFacts`. */
type OlderNames = {
  name?: string | null
  /** The name. */
  ten_xe?: string | null
  license_plate?: string | null
  current_odometer?: number | null
}

/** Quantities are km, litres and L/100 km; money is in the vehicle's own currency. */
export type Vehicle = OlderNames & {
  id: number
  /** What its owner calls it. */
  ten: string
  /** The number plate. */
  bien_so?: string | null
  make?: string | null
  model?: string | null
  /** The year in which it was made. */
  nam?: number | null
  fuel_type?: string | null
  is_ev?: boolean | null
  is_hybrid?: boolean | null
  is_motorbike?: boolean
  is_default?: boolean
  /** The odometer now: null when nothing was read yet, while 0 is a real reading. */
  odo_hien_tai?: number | null
  /** The odometer when the vehicle was added. */
  odo_ban_dau?: number | null
  tank_capacity_l?: number | null
  consumption_official?: number | null
  /** The address of its picture. */
  anh_url?: string | null
  country_code?: string | null
  market?: Market | null
  /** Laid up for a while. */
  dang_nghi?: boolean
  is_sold?: boolean
  created_at?: string
  spec?: {
    drivetrain?: string | null
    seats?: number | null
    vehicle_model?: {id: number; name: string} | null
  } | null
  /** The colour. */
  mau?: string | null
  /** The colour of its inside. */
  mau_noi_that?: string | null
  vin?: string | null
  engine_no?: string | null
  dealer?: string | null
  /** The day on which it was bought. */
  ngay_mua?: string | null
  /** What it was bought for. */
  gia_mua?: number | null
  notes?: string | null
}

/** What the forms send; the server derives the rest. */
export type VehicleFields = Partial<
  Pick<
    Vehicle,
    | 'ten'
    | 'bien_so'
    | 'make'
    | 'model'
    | 'nam'
    | 'fuel_type'
    | 'is_default'
    | 'country_code'
    | 'odo_ban_dau'
    | 'tank_capacity_l'
    | 'consumption_official'
    | 'mau'
    | 'mau_noi_that'
    | 'vin'
    | 'engine_no'
    | 'dealer'
    | 'ngay_mua'
    | 'gia_mua'
    | 'notes'
  >
> & {
  vehicle_spec_id?: number | null
  /** A car. */
  vehicle_type?: 'oto'
  /** The stored picture is to go. */
  anh_xoa?: boolean
}

export type VehicleScore = {
  /** 0 to 100. */
  total?: number | null
  /** The word for the score: its key alone, or with the server's own text. */
  band?: string | {key: string; label: string}
  /** Something is due or broken. */
  needs_owner?: boolean
}

export type VehicleListMeta = {
  scores?: Record<string, VehicleScore>
  can_add_vehicle?: boolean
  obd_last_connected?: Record<string, string>
  /** In no list any more, while their log is kept. */
  sold?: Vehicle[]
}
type VehicleList = {data: Vehicle[]; meta?: VehicleListMeta}

export type MaintenanceMilestone = {
  checkpoint: number
  remaining_km: number
  /** `remaining_km` rests on the usual pace, since no reading is recent enough. */
  remaining_km_estimated?: boolean
  items: {
    /** Whether the maker itself asks for it there, or it is only usual. */
    source?: 'spec' | 'generic'
    /** What is to be done. */
    hang_muc: string
    /** The same in the language of the request. */
    hang_muc_label?: string
    done: boolean
    tracked: boolean
    cost?: {median: number; count: number} | null
  }[]
}
type VehicleMeta = {
  /** Under this address anybody can read the vehicle's notebook. */
  share_url?: string | null
  obd_last_connected?: string | null
  upcoming_milestone?: MaintenanceMilestone | null
  vin_duplicate?: boolean
}
export type VehicleAnswer = {data: Vehicle; meta?: VehicleMeta}

export type CostSummary = {
  total: number
  fuel: number
  service: number
  km: number | null
  per_km?: number | null
  /** The same of single days, weeks, months and years, with what was done then. */
  periods?: {from: string; to: string; works?: unknown; types?: unknown}[]
  usual_month?: object | null
  /** What the vehicle has burned so far. */
  used_usually?: {l100: number | null}
}

const photoField = (photo: Upload | null | undefined) =>
  photo ? {field: 'anh', upload: photo, defaultName: 'vehicle.jpg'} : undefined

export const vehiclesApi = {
  list: () => apiClient.get<VehicleList>('/vehicles'),
  get: (id: number) => apiClient.get<VehicleAnswer>(`/vehicles/${id}`),
  create: async (data: VehicleFields, photo?: Upload | null, request?: AxiosRequestConfig) =>
    apiClient.post<VehicleAnswer>(
      '/vehicles',
      photo ? await multipart(data, photoField(photo)) : data,
      request,
    ),
  async update(id: number, data: VehicleFields, photo?: Upload | null) {
    const path = `/vehicles/${id}`
    if (!photo && !data.anh_xoa) return apiClient.put<VehicleAnswer>(path, data)
    // A form can't say that a field was emptied.
    const emptied = Object.entries(data).filter(([, value]) => value === null)
    if (emptied.length) await apiClient.put(path, {ten: data.ten, ...Object.fromEntries(emptied)})
    const form = await multipart({_method: 'PUT', ...data}, photoField(photo))
    return apiClient.post<VehicleAnswer>(path, form)
  },
  delete: (id: number) => apiClient.delete(`/vehicles/${id}`),
  health: (id: number) => apiClient.get<{data?: VehicleHealth}>(`/vehicles/${id}/health`),
  costSummary: (id: number, days = 30) =>
    apiClient.get<{data: CostSummary}>(`/vehicles/${id}/cost-summary`, {params: {days}}),
  costSummaryLifetime: (id: number) =>
    apiClient.get<{data: CostSummary}>(`/vehicles/${id}/cost-summary`, {
      params: {scope: 'lifetime'},
    }),
  reminders: (id: number) => apiClient.get<unknown>(`/vehicles/${id}/reminders`),
  daySummary: (id: number, at?: string) =>
    apiClient.get(`/vehicles/${id}/day-summary`, {params: {at: at || undefined}}),
  shareToken: (id: number, enable: boolean) =>
    apiClient.post<{data?: {share_url?: string | null}}>(`/vehicles/${id}/share-token`, {enable}),
  toggleRest: (id: number) => apiClient.post<VehicleAnswer>(`/vehicles/${id}/rest`),
}

const offlineVehicles = stored('tarquel_vehicles_offline_cache_v1', json<unknown>(Boolean))

/** The newest answer is also stored as it came, for starts without a network. */
export const vehicleList = queryOptions({
  queryKey: ['vehicles'],
  queryFn: async () => {
    const session = sessionNumber()
    const {data} = await vehiclesApi.list()
    if (session === sessionNumber()) {
      offlineVehicles.set(data).catch(() => {})
    }
    return data
  },
})

/** Calls the client only once a list has come, so that the first screen needn't load it. */
const vehiclesIn = (list: unknown) => listIn<Vehicle>(list)

/** The account's vehicles. */
export const useVehicles = ({enabled = true}: {enabled?: boolean} = {}) =>
  useQuery({...vehicleList, select: vehiclesIn, enabled})

/** What the server says about the list as a whole. */
export const useVehicleListMeta = (): VehicleListMeta | undefined =>
  useQuery({...vehicleList, select: ({meta}) => meta}).data

/** One of the account's vehicles; none while their list isn't there. */
export const useListedVehicle = (id: number | null | undefined): Vehicle | undefined =>
  useVehicles().data?.find(vehicle => vehicle.id === id)

/** The account's vehicles as far as they have loaded, for code outside of components. */
export const loadedVehicles = (): Vehicle[] =>
  listIn(queryClient.getQueryData(vehicleList.queryKey))

/** Waits for the account's vehicles while they load. Rejects when they can't be had. */
export const allVehicles = async (): Promise<Vehicle[]> =>
  listIn(await queryClient.ensureQueryData(vehicleList))

export const readOfflineVehicles = async (): Promise<Vehicle[]> =>
  listIn(await offlineVehicles.getOr(null))

const oneVehicle = (id: number | null | undefined) =>
  queryOptions({
    queryKey: ['vehicles', id],
    queryFn: async () => (await vehiclesApi.get(id as number)).data,
    // The screen of a deleted vehicle should close at once.
    retry: (failures, error) => statusOf(error) !== 404 && isWorthRetrying(failures, error),
    enabled: !!id,
  })

export const useVehicle = (id: number | null | undefined) =>
  useQuery({
    ...oneVehicle(id),
    select: answer => ({vehicle: unwrap<Vehicle>(answer), meta: answer.meta}),
  })

const shareLink = async (id: number, enable: boolean) => {
  const {data} = await untilAnswered(() => vehiclesApi.shareToken(id, enable))
  return data.data?.share_url ?? null
}

/** Opens the notebook to whoever has its link, or closes it again. Gives the link. */
export const useShareNotebook = (id: number) =>
  useMutation({
    async mutationFn(enable: boolean) {
      const link = await shareLink(id, enable)
      if (enable && !link) throw new Error('An answer without a link')
      queryClient.setQueryData(
        oneVehicle(id).queryKey,
        known => known && {...known, meta: {...known.meta, share_url: link}},
      )
      return link
    },
    onSettled: () => changed('notebookLink'),
  })

export const useVehicleLifetimeCost = (id: number | null | undefined) =>
  useQuery({
    queryKey: ['vehicles', id, 'cost-summary', 'lifetime'],
    queryFn: async () => (await vehiclesApi.costSummaryLifetime(id as number)).data.data,
    enabled: !!id,
  })

type NewVehicle = {data: VehicleFields; photo?: Upload | null}

/** A change keeps what it leaves out, and a new vehicle's form leaves out what is empty. */
const emptied = (before: NewVehicle[]): VehicleFields =>
  Object.fromEntries(before.flatMap(({data}) => Object.keys(data)).map(name => [name, null]))

export const useCreateVehicle = () =>
  useAdding({
    record: 'vehicle',
    lists: 'vehicles',
    show: vehicle =>
      queryClient.setQueryData(
        vehicleList.queryKey,
        list => list && {...list, data: withNew(listIn<Vehicle>(list), vehicle)},
      ),
    create: ({data, photo}: NewVehicle, request) => vehiclesApi.create(data, photo, request),
    correct: (id, {data, photo}: NewVehicle, before) =>
      vehiclesApi.update(
        id,
        {...emptied(before), ...data, anh_xoa: !photo && before.some(one => one.photo)},
        photo,
      ),
    delete: vehiclesApi.delete,
    load: async () => listIn<Vehicle>((await vehiclesApi.list()).data),
    isSame: (stored: Vehicle, {data}: NewVehicle) => stored.ten === data.ten,
    tellStored: ({ten}) => translate('common.twin_title', {name: ten}),
    completed(stored, {data, photo}) {
      const whole = filledUp(stored, data)
      const picture = stored.anh_url ? undefined : photo
      return whole || picture ? {data: whole ?? {ten: data.ten}, photo: picture} : undefined
    },
  })

export const useUpdateVehicle = () =>
  useUpdating('vehicle', 'vehicles', ({id, data, photo}: NewVehicle & {id: number}) =>
    vehiclesApi.update(id, data, photo),
  )

export const useDeleteVehicle = () => useDeleting('vehicle', 'vehicles', vehiclesApi.delete)

/** The vehicle as the server has it now, whatever is cached. */
export const newestVehicle = (id: number) => newestOf<Vehicle>('vehicle', () => vehiclesApi.get(id))

type Rest = {id: number; isResting: boolean}

/** The server only flips the state, which another phone may have changed meanwhile. */
async function setRest({id, isResting}: Rest) {
  const newest = await vehiclesApi.get(id)
  const isDone = !!unwrap<Vehicle>(newest.data).dang_nghi === isResting
  return isDone ? newest : vehiclesApi.toggleRest(id)
}

export const useToggleVehicleRest = () =>
  useUpdating('vehicle', 'vehicles', (rest: Rest) => untilAnswered(() => setRest(rest)))
