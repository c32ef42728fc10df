import {apiClient} from './client/client'

export type SpeedCamera = {lat: number; lng: number}

export const speedCameraApi = {
  async nearby(lat: number, lon: number): Promise<SpeedCamera[]> {
    const {data} = await apiClient.get<{cameras?: SpeedCamera[] | null}>('/speed-camera/nearby', {
      params: {lat, lon},
    })
    return data.cameras ?? []
  },
  report: (lat: number, lng: number) => apiClient.post('/speed-camera/report', {lat, lng}),
}
