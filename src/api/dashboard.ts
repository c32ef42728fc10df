import {apiClient} from './client'

export const dashboardApi = {
  get: (vehicle?: number | null, scope?: string) =>
    apiClient.get('/dashboard', {
      params: {vehicle: vehicle || undefined, scope: scope || undefined},
    }),
}
