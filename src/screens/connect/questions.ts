import {confirm} from '@/components/dialogs/dialogs'
import {translate} from '@/i18n'

type Question = Omit<Parameters<typeof confirm>[0], 'onConfirm' | 'onCancel'>

const isAgreed = (question: Question): Promise<boolean> =>
  new Promise(resolve =>
    confirm({...question, onConfirm: () => resolve(true), onCancel: () => resolve(false)}),
  )

/** Asks about an adapter that has served another vehicle so far. */
export const shallMoveAdapter = (from: string, to: string): Promise<boolean> =>
  isAgreed({
    title: 'obd.pair_switch_title',
    message: 'obd.pair_switch_body',
    params: {old: from, new: to || translate('obd.pair_this_vehicle')},
    action: 'obd.pair_switch_ok',
  })

/** Asks about the drive that runs in another vehicle. */
export const shallEndDrive = (from: string, to: string): Promise<boolean> =>
  isAgreed({
    title: 'obd.end_drive_title',
    message: 'obd.end_drive_body',
    params: {old: from, new: to || translate('obd.pair_this_vehicle')},
    action: 'common.confirm',
  })
