import {useMutation, useQuery} from '@tanstack/react-query'
import {changed} from './cache/changes'
import {queryClient} from './cache/queryClient'
import {apiClient, unwrap} from './client/client'
import {sessionNumber} from './client/session'

/** What the account wants to be told of. */
export type NotificationPreferences = {
  notify_reminders: boolean
  reminder_level: 'all' | 'urgent' | 'off'
  notify_reports: boolean
  notify_driving_safety: boolean
  notify_speed_limit_warning: boolean
  notify_speed_camera_warning: boolean
}
type Stored = {[Name in keyof NotificationPreferences]?: NotificationPreferences[Name] | null}

const KEY = ['notification-settings'] as const

const PATH = '/profile/notification-settings'

const notificationSettingsApi = {
  get: async () => unwrap<Stored>((await apiClient.get<{data: Stored} | Stored>(PATH)).data),
  put: (preferences: NotificationPreferences) => apiClient.put(PATH, preferences),
}

/** Whoever never chose is told of everything. */
const complete = (stored: Stored | null): NotificationPreferences => ({
  notify_reminders: stored?.notify_reminders ?? true,
  reminder_level: stored?.reminder_level ?? 'all',
  notify_reports: stored?.notify_reports ?? true,
  notify_driving_safety: stored?.notify_driving_safety ?? true,
  notify_speed_limit_warning: stored?.notify_speed_limit_warning ?? true,
  notify_speed_camera_warning: stored?.notify_speed_camera_warning ?? true,
})

export const useNotificationPreferences = () =>
  useQuery({queryKey: KEY, queryFn: notificationSettingsApi.get, select: complete})

export const useSaveNotificationPreferences = () =>
  useMutation({
    mutationFn: notificationSettingsApi.put,
    onMutate: () => ({session: sessionNumber()}),
    // Should the next load fail, the screen would open with what was there before.
    onSuccess(_, preferences, {session}) {
      if (session === sessionNumber()) queryClient.setQueryData(KEY, preferences)
    },
    onSettled: () => changed('notificationSettings'),
  })
