import {WORKSHOP} from './workshop'

/** The types of services that tell a buyer how a vehicle was looked after. Others are its owner's own business. */
export const TOLD_TO_BUYERS: readonly string[] = [...WORKSHOP, 'dang_kiem']
