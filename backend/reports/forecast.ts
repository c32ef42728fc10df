import {addDays, daysBetween} from '../days'
import type {Ledger, Span} from './ledger'

/** Days of log, from which on it tells what is to come. */
const LEAST = 30

/** Paid once or twice a year, or only once as a fine is: they say nothing of the months ahead. */
const RARE = ['bao_hiem', 'dang_kiem', 'thue_xe', 'khac']

/**
 * What a running month or year will have cost, if it goes on as it did since the year began, or since its
 * log did. Null before that tells enough, and of a vehicle that is sold or at rest.
 */
export function forecast(ledger: Ledger, {from, to}: Required<Span>) {
  const {began, today, isDriven, money, over} = ledger
  const since = [`${today.slice(0, 4)}-01-01`, addDays(today, 1 - LEAST)].sort()[0] ?? today
  const start = began && began > since ? began : since
  const logged = daysBetween(start, today) + 1
  if (!isDriven || today < from || today > to || logged < LEAST) return null
  const [spent, lately] = [over({from, to}), over({from: start})]
  const ahead = daysBetween(today, to) / logged
  const unused = justBought(ledger, lately, logged)
  const fuelAhead = Math.max(0, (lately.fuel - unused) * ahead - unused)
  const fuel = money([spent.fuel, fuelAhead])
  const regular = money(
    lately.services.filter(({loai}) => !RARE.includes(loai)).map(({chi_phi}) => chi_phi),
  )
  const service = money([spent.service, regular * ahead])
  return {total: money([fuel, service]), fuel, service}
}

/**
 * What is in the tank beyond the half that is left on a usual day. It is paid for the days ahead, or each
 * refuel would raise the forecast.
 */
function justBought({lastFuelled, today}: Ledger, {fuel, fills}: Sums, days: number) {
  if (!fills || !lastFuelled) return 0
  const used = (daysBetween(lastFuelled, today) * fills) / days
  return (fuel / fills) * Math.max(0, 0.5 - used)
}
type Sums = {fuel: number; fills: number}
