import {simulatedPhone} from '../simulated/phone'

export type {SettingsPage} from './types'

export const {open, launchUrl, onUrl, openSettings} = simulatedPhone.links
