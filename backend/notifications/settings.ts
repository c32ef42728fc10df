import type {Backend} from '../backend'
import {flag, oneOf, type Passing, record} from '../http/schema'
import type {Store} from '../store/store'

const settings = record({
  notify_reminders: flag(),
  reminder_level: oneOf('all', 'urgent', 'off'),
  notify_reports: flag(),
  notify_driving_safety: flag(),
  notify_speed_limit_warning: flag(),
  notify_speed_camera_warning: flag(),
})
type Settings = Passing<typeof settings>

/** What the account wants to hear of. */
export function settingsOf(store: Store, account: number): Settings {
  const row = store.one<Settings>(
    `select notify_reminders, reminder_level, notify_reports, notify_driving_safety,
       notify_speed_limit_warning, notify_speed_camera_warning
     from accounts where id = ?`,
    account,
  )
  if (!row) throw new Error(`Account ${account} has gone`)
  return {
    notify_reminders: Boolean(row.notify_reminders),
    reminder_level: row.reminder_level,
    notify_reports: Boolean(row.notify_reports),
    notify_driving_safety: Boolean(row.notify_driving_safety),
    notify_speed_limit_warning: Boolean(row.notify_speed_limit_warning),
    notify_speed_camera_warning: Boolean(row.notify_speed_camera_warning),
  }
}

export function notificationSettingsRoutes({api, store}: Backend) {
  const answer = (account: number) => ({data: settingsOf(store, account)})

  api.get('/profile/notification-settings', request => answer(request.session.account_id))

  api.put('/profile/notification-settings', {schema: {body: settings}}, request => {
    store.update('accounts', request.session.account_id, request.body)
    return answer(request.session.account_id)
  })
}
