import {accountMarket, accountOf} from '../accounts/account'
import {marketOf} from '../markets/markets'
import type {Store} from '../store/store'
import {ownVehicle} from './queries'

/** The market of the vehicle, or the account's own when none is named. */
export const marketFor = (store: Store, account: number, vehicle: number | null | undefined) =>
  vehicle
    ? marketOf(ownVehicle(store, account, vehicle).country_code)
    : accountMarket(accountOf(store, account))
