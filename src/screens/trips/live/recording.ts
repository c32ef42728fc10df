import type {GpsTrip} from '@/api/trips'
import {confirm, showFailure, tell} from '@/components/dialogs/dialogs'
import {type TextKey, translate} from '@/i18n'
import {ask} from '@/platform/dialogs'
import {links} from '@/platform/links'
import {disableAutoArm, openLocationSettings, type StartResult} from '@/services/gps/recorder'
import {askWhatBecomesOfTrip} from '@/services/gps/recorder/endOfTrip'
import {hasOnlyApproximate} from '@/services/gps/recorder/readiness'
import {maybeShowBatteryTip} from './batteryTip'

export const openAppSettings = (): Promise<void> => links.openSettings('app')

/** Does the work, or says that it failed. */
export const orTell = <Result>(work: () => Promise<Result>): Promise<Result | null> =>
  work().catch(() => {
    showFailure()
    return null
  })

type Advice = {
  title: TextKey
  message: TextKey
  refusal?: TextKey
  action?: TextKey
  open?(): Promise<void>
}

/** Says what is wrong, with a button to the settings where the user can mend it. */
const advise = ({
  refusal = 'common.close',
  action = 'gps_trips.open_settings',
  open = openAppSettings,
  ...words
}: Advice): void => confirm({...words, refusal, action, onConfirm: open})

const tellOk = (title: TextKey, message: TextKey): void =>
  ask({
    title: translate(title),
    message: translate(message),
    buttons: [{text: translate('common.ok')}],
  })

/** Begins to wait for a drive, or says what keeps it from that. */
export async function startByHand(
  vehicleId: number,
  start: (vehicleId: number) => Promise<StartResult>,
): Promise<void> {
  if (!vehicleId) return tell('common.notice', 'gps_trips.no_vehicle')
  try {
    const result = await start(vehicleId)
    if (!result.ok) return await explainFailure(result)
    maybeShowBatteryTip()
    if (result.backgroundGranted) return
    advise({
      title: 'gps_trips.tracking_on_title',
      message: 'gps_trips.tracking_on_body',
      refusal: 'gps_trips.later',
    })
  } catch (error) {
    const message = error instanceof Error && error.message
    ask({
      title: translate('gps_trips.enable_failed_title'),
      message: message || translate('gps_trips.enable_failed_generic'),
    })
  }
}

export async function explainFailure({reason, error}: StartResult): Promise<void> {
  switch (reason) {
    case 'vehicle_locked':
      return tellOk('gps_trips.vehicle_locked_title', 'gps_trips.vehicle_locked_body')
    case 'no_room':
      return tellOk('gps_trips.enable_failed_title', 'gps_trips.no_room')
    case 'location_off':
      return advise({
        title: 'gps_trips.location_off_title',
        message: 'gps_trips.location_off_body',
        action: 'gps_trips.open_location_settings',
        open: openLocationSettings,
      })
    case 'background_denied':
      return advise({
        title: 'gps_trips.background_denied_title',
        message: 'gps_trips.background_denied_body',
      })
    case 'foreground_denied':
      return advise({
        title: 'gps_trips.location_perm_title',
        // A user who has allowed only the rough position would look in vain for what is missing.
        message: (await hasOnlyApproximate())
          ? 'gps_trips.approximate_location'
          : 'gps_trips.perm_denied',
      })
    default:
      ask({
        title: translate('gps_trips.enable_failed_title'),
        message: translate('gps_trips.enable_failed_body', {
          error: error || translate('gps_trips.unknown'),
        }),
      })
  }
}

type Recorder = {
  checkRecordable(): Promise<boolean>
  stop(save: boolean): Promise<GpsTrip | null>
}

/** Ends a trip worth keeping, or turns the recorder off altogether. */
export async function stopByHand({checkRecordable, stop}: Recorder): Promise<void> {
  if (await checkRecordable()) return askWhatBecomesOfTrip(save => orTell(() => stop(save)))
  confirm({
    title: 'gps_trips.stop_tracking_title',
    message: 'gps_trips.stop_tracking_body',
    action: 'gps_trips.turn_off',
    isDestructive: true,
    onConfirm: () =>
      orTell(async () => {
        await disableAutoArm()
        await stop(true)
      }),
  })
}

/** Goes on with a trip that was cut short. */
export async function resumeByHand(resume: () => Promise<StartResult>): Promise<void> {
  const {ok, reason} = await resume()
  if (ok) return
  if (reason === 'vehicle_locked') {
    tellOk('gps_trips.vehicle_locked_title', 'gps_trips.vehicle_locked_short')
  } else if (reason === 'foreground_denied' || reason === 'background_denied') {
    advise({
      title: 'gps_trips.location_perm_title',
      message: 'gps_trips.resume_perm_body',
      action: 'gps_trips.settings',
    })
  } else {
    tellOk('gps_trips.resume_failed_title', 'gps_trips.resume_failed_body')
  }
}
