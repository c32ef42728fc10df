import {tell} from '@/components/dialogs/dialogs'
import {sharing} from '@/platform/sharing'
import {bleService} from '@/services/obd/bleService'

/** Shares what app and adapter said to each other over the last link, with the vehicle's or the adapter's name. */
export async function exportSessionLog(end: {vehicle: string} | {device: string}): Promise<void> {
  const entries = bleService.getSessionLog()
  if (!entries.length) return tell('obd.export_log', 'obd.export_log_empty')
  const log = {exported_at: new Date().toISOString(), ...end, entries}
  await sharing.shareText({title: 'tarquel-obd-session.json', text: JSON.stringify(log, null, 1)})
}
