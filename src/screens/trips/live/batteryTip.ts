import {confirm} from '@/components/dialogs/dialogs'
import {text} from '@/platform/stores/shapes'
import {stored} from '@/platform/stores/stored'
import {openBatterySettings} from '@/services/gps/recorder'

const shown = stored('gps_battery_tip_shown', text)

/** Shown once on each phone, and not at all where the phone can't remember that it was. */
export async function maybeShowBatteryTip(): Promise<void> {
  try {
    if (await shown.get()) return
    await shown.set('1')
  } catch {
    return
  }
  confirm({
    title: 'gps_trips.battery_tip_title',
    message: 'gps_trips.battery_tip_body',
    refusal: 'gps_trips.later',
    action: 'gps_trips.open_battery_settings',
    onConfirm: openBatterySettings,
  })
}
