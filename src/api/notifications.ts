import {useMutation, useQuery} from '@tanstack/react-query'
import {changed} from './changes'
import {apiClient} from './client'

export type AppNotification = {
  key: string
  title: string
  detail?: string | null
  note?: string | null
  icon?: string | null
  severity: 'urgent' | 'warn' | 'info'
  read: boolean
  url?: string | null
  created_at: string
}

const notificationsApi = {
  list: (page = 1) =>
    apiClient.get<{data: AppNotification[]; meta?: {unread_count?: number}}>('/notifications', {
      params: {page},
    }),
  markRead: (key: string) => apiClient.post('/notifications/read', {key}),
  markAllRead: () => apiClient.post('/notifications/read-all'),
}

export const useNotifications = (page = 1) =>
  useQuery({
    queryKey: ['notifications', page],
    queryFn: async () => (await notificationsApi.list(page)).data,
  })

export const useMarkRead = () =>
  useMutation({
    mutationFn: async (key: string) => (await notificationsApi.markRead(key)).data,
    onSuccess: () => changed('notification'),
  })

export const useMarkAllRead = () =>
  useMutation({
    mutationFn: async () => (await notificationsApi.markAllRead()).data,
    onSuccess: () => changed('notification'),
  })
