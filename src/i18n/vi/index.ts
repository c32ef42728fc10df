import {account} from './account'
import {assistant} from './assistant'
import {driverTools} from './driverTools'
import {driving} from './driving'
import {homeReports} from './homeReports'
import {maintenance} from './maintenance'
import {obdConnection} from './obdConnection'
import {obdLive} from './obdLive'
import {obdReports} from './obdReports'
import {shell} from './shell'
import {vehiclesFuel} from './vehiclesFuel'

export const viDictionary = {
  ...shell,
  ...obdConnection,
  ...obdReports,
  ...obdLive,
  ...driving,
  ...vehiclesFuel,
  ...maintenance,
  ...homeReports,
  ...assistant,
  ...driverTools,
  ...account,
}

export type TextKey = keyof typeof viDictionary
export type Dictionary = Record<TextKey, string>
