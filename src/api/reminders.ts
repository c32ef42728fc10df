import {useQuery} from '@tanstack/react-query'
import type {TextKey} from '@/i18n'
import {apiClient, unwrap} from './client'
import {vehiclesApi} from './vehicles'

export type ReminderStatus = 'qua_han' | 'toi_han' | 'sap_toi' | 'ok'

/** Names that older answers use for the same things. */
type OlderNames = {service_type?: string; title?: string; days_remaining?: number | null}

/** A reminder together with the due state that the server worked out. */
export type Reminder = OlderNames & {
  id: number
  hang_muc: string
  hang_muc_label?: string
  loai?: string
  che_do?: 'chu_ky' | 'ngay_co_dinh' | 'mot_lan'
  interval_km?: number | null
  interval_thang?: number | null
  last_done_odo?: number | null
  last_done_date?: string | null
  due_date?: string | null
  ghi_chu?: string | null
  notify_email?: boolean
  is_active?: boolean
  /** Seeded from estimates; gives no notices until confirmed. */
  cho_xac_nhan?: boolean
  category?: string
  status?: ReminderStatus | null
  remaining_days?: number | null
  remaining_km?: number | null
  predicted_due_date?: string | null
  percent_elapsed?: number | null
  why?: string | null
}

export const remindersApi = {
  list: (vehicle: number) => apiClient.get<unknown>(`/vehicles/${vehicle}/reminders`),
  create: (vehicle: number, data: object) => apiClient.post(`/vehicles/${vehicle}/reminders`, data),
  update: (id: number, data: object) => apiClient.put(`/reminders/${id}`, data),
  delete: (id: number) => apiClient.delete(`/reminders/${id}`),
  done: (id: number, body: object = {}) => apiClient.post(`/reminders/${id}/done`, body),
  seedDefaults: (vehicle: number) => apiClient.post(`/vehicles/${vehicle}/reminders/seed`),
  confirmAll: (vehicle: number, ids?: number[]) =>
    apiClient.post(`/vehicles/${vehicle}/reminders/confirm-all`, ids?.length ? {ids} : undefined),
}

export const useVehicleReminders = (id: number | null | undefined) =>
  useQuery({
    queryKey: ['vehicles', id, 'reminders'],
    queryFn: async () => (await vehiclesApi.reminders(id as number)).data,
    select: flattenReminders,
    enabled: !!id,
  })

/** Answers hold pairs of a reminder and its evaluation; readers want one record. */
function flattenReminders(body: unknown): Reminder[] {
  const list = unwrap<unknown>((body ?? []) as {data?: unknown})
  if (!Array.isArray(list)) return []
  return list.map(row => (row?.reminder ? {...row.reminder, ...row.eval} : row))
}

export const reminderName = (reminder: Partial<Reminder>): string =>
  reminder.hang_muc_label || reminder.hang_muc || reminder.service_type || reminder.title || ''

/** The one that falls due first; those that only a distance decides don't count. */
export const nearestReminder = (list: readonly Reminder[]) =>
  list
    .flatMap(one =>
      one.remaining_days == null ? [] : {...one, remaining_days: one.remaining_days},
    )
    .reduce<(Reminder & {remaining_days: number}) | null>(
      (nearest, one) => (nearest && nearest.remaining_days <= one.remaining_days ? nearest : one),
      null,
    )

export function reminderSeverity(
  status: string | null | undefined,
): 'overdue' | 'due' | 'ok' | 'unknown' {
  if (status === 'qua_han') return 'overdue'
  if (status === 'toi_han' || status === 'sap_toi') return 'due'
  return status === 'ok' ? 'ok' : 'unknown'
}

export const reminderIsUrgent = (status: string | null | undefined): boolean =>
  ['overdue', 'due'].includes(reminderSeverity(status))

export const REMINDER_CATEGORY_ORDER = ['oil', 'tire', 'filter', 'other'] as const
export type ReminderCategory = (typeof REMINDER_CATEGORY_ORDER)[number]

export const REMINDER_CATEGORY_META = {
  oil: {icon: 'oil-can', labelKey: 'reminders.category_oil'},
  tire: {icon: 'compact-disc', labelKey: 'reminders.category_tire'},
  filter: {icon: 'wind', labelKey: 'reminders.category_filter'},
  other: {icon: 'ellipsis-h', labelKey: 'reminders.category_other'},
} as const satisfies Record<ReminderCategory, {icon: string; labelKey: TextKey}>

export function groupRemindersByCategory<Row extends {category?: string}>(
  list: readonly Row[],
): Record<ReminderCategory, Row[]> {
  const groups: Record<ReminderCategory, Row[]> = {oil: [], tire: [], filter: [], other: []}
  for (const reminder of list) {
    const category = REMINDER_CATEGORY_ORDER.find(name => name === reminder.category)
    groups[category ?? 'other'].push(reminder)
  }
  return groups
}
