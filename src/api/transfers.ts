import {useMutation, useQuery} from '@tanstack/react-query'
import {changed} from './cache/changes'
import {untilAnswered} from './cache/lostAnswer'
import {useUpdating} from './cache/updating'
import {apiClient} from './client/client'
import type {VehicleAnswer} from './vehicles'

export type TransferStatus = 'pending' | 'approved' | 'denied' | 'expired'

/** A new owner asks for the history of a vehicle that somebody else registered with the same VIN. */
export type VehicleTransferRequest = {
  id: number
  vin: string
  /** Missing in older answers. */
  status?: TransferStatus
  requested_at: string
  /** The new owner's vehicle, through which the shared history is read. */
  requester_vehicle_id: number
  requester_vehicle_name?: string | null
  /** The asked owner's own vehicle. Only they are told. */
  vehicle_name?: string | null
}

type SharedService = {
  /** The day. */
  ngay: string | null
  /** What was done. */
  hang_muc: string
}

/** What the previous owner agrees to show. */
type SharedVehicleHistory = {
  /** Null of a vehicle that has never told its codes. */
  dtc_total_count: number | null
  service_history?: SharedService[]
}

type Requests = {data: VehicleTransferRequest[]}

const vehicleTransferApi = {
  sendRequest: (vehicleId: number) =>
    apiClient.post<{data: VehicleTransferRequest}>(`/vehicles/${vehicleId}/transfer-requests`),
  incoming: () => apiClient.get<Requests>('/transfer-requests/incoming'),
  outgoing: () => apiClient.get<Requests>('/transfer-requests/outgoing'),
  approve: (id: number) =>
    apiClient.post<{data: VehicleTransferRequest}>(`/transfer-requests/${id}/approve`),
  deny: (id: number) =>
    apiClient.post<{data: VehicleTransferRequest}>(`/transfer-requests/${id}/deny`),
  sharedHistory: (vehicleId: number) =>
    apiClient.get<{data: SharedVehicleHistory}>(`/vehicles/${vehicleId}/shared-history`),
  markSold: (vehicleId: number, sold = true) =>
    apiClient.post<VehicleAnswer>(`/vehicles/${vehicleId}/sold`, {sold}),
}

export const useIncomingTransferRequests = () =>
  useQuery({
    queryKey: ['transfer-requests', 'incoming'],
    queryFn: async () => (await vehicleTransferApi.incoming()).data.data,
  })

export const useOutgoingTransferRequests = () =>
  useQuery({
    queryKey: ['transfer-requests', 'outgoing'],
    queryFn: async () => (await vehicleTransferApi.outgoing()).data.data,
  })

/** Asks for the history of the given vehicle of one's own. */
export const useSendTransferRequest = () =>
  useMutation({
    mutationFn: async (vehicleId: number) =>
      (await vehicleTransferApi.sendRequest(vehicleId)).data.data,
    onSettled: () => changed('transferRequest'),
  })

export const useRespondTransferRequest = () =>
  useMutation({
    mutationFn: async ({id, approve}: {id: number; approve: boolean}) =>
      (await vehicleTransferApi[approve ? 'approve' : 'deny'](id)).data.data,
    // When it is refused, the request may have been answered before, here or on another phone.
    onSettled: () => changed('transferRequest'),
  })

export const useSharedHistory = (vehicleId: number, enabled: boolean) =>
  useQuery({
    queryKey: ['vehicle-shared-history', vehicleId],
    queryFn: async () => (await vehicleTransferApi.sharedHistory(vehicleId)).data.data,
    enabled,
  })

export const useMarkVehicleSold = () =>
  useUpdating('vehicle', 'vehicles', ({vehicleId, sold}: {vehicleId: number; sold?: boolean}) =>
    untilAnswered(() => vehicleTransferApi.markSold(vehicleId, sold)),
  )
