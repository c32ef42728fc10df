import {confirm} from '@/components/dialogs/dialogs'
import type {TextKey} from '@/i18n'
import {links} from '@/platform/links'
import {bleService} from '@/services/obd/bleService'

type Repair = {label: TextKey; run(searchAgain: () => Promise<void>): Promise<void>}

const openBluetoothSettings = () => links.openSettings('bluetooth')

// The search begins again by itself once Bluetooth is on.
const switchBluetoothOn: Repair = {
  label: 'obd.bt_enable',
  async run() {
    if (!(await bleService.tryEnableBluetooth())) await openBluetoothSettings()
  },
}

const restartBluetooth: Repair = {
  label: 'obd.restart_bt_cta',
  run: searchAgain =>
    new Promise(resolve =>
      confirm({
        title: 'obd.restart_bt_confirm_title',
        message: 'obd.restart_bt_confirm_body',
        action: 'obd.restart_bt_confirm_cta',
        onCancel: resolve,
        async onConfirm() {
          await ((await bleService.restartBluetooth()) ? searchAgain() : openBluetoothSettings())
          resolve()
        },
      }),
    ),
}

/** What helps against each failure; against one that isn't named here, trying again does. */
export const REPAIRS: Partial<Record<TextKey, Repair>> = {
  'obd.bluetooth_off': switchBluetoothOn,
  'obd.bluetooth_unavailable': switchBluetoothOn,
  'obd.scan_start_failed': restartBluetooth,
  'obd.permission_denied': {
    label: 'obd.open_app_settings',
    run: () => links.openSettings('app'),
  },
  'obd.location_services_off': {
    label: 'obd.open_location_settings',
    run: () => links.openSettings('location'),
  },
}
