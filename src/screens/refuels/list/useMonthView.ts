import {useQuery} from '@tanstack/react-query'
import {refuelPage} from '@/api/refuels'
import type {Vehicle} from '@/api/vehicles'
import {swipeBetween} from '@/components/choices/swipe'
import {useStateFor} from '@/components/useStateFor'
import type {RootRoutes} from '@/navigation/routes'
import {addMonths, currentMonthAnchor, monthEndOf, monthStartOf} from '@/region/months'

export type MonthView = ReturnType<typeof useMonthView>

/** In place of a month: the quarter or year that was asked for. */
const LONGER = 'longer'

/**
 * What the list of refuels shows: one month, the quarter or year that was asked for, or everything, when
 * `month` is null. One can go on to the current month, and back to the one in which the vehicle was added
 * or its oldest bill was paid. It opens with the period asked for; a single day asks for its month.
 */
export function useMonthView(asked: RootRoutes['RefuelsList'], vehicle: Vehicle | undefined) {
  const {periodStart, periodEnd = '', periodLabel = ''} = asked ?? {}
  const isLonger = !!periodStart && periodEnd > monthEndOf(periodStart)
  const [shown, show] = useStateFor(`${periodStart} ${periodEnd}`, () =>
    isLonger ? LONGER : periodStart ? monthStartOf(periodStart) : null,
  )
  const month = shown === LONGER ? null : shown
  const following = month && addMonths(month, 1)
  const preceding = month && addMonths(month, -1)
  const next = following && following <= currentMonthAnchor() ? following : null
  const isBeforeVehicle =
    !!preceding && !!vehicle?.created_at && preceding < monthStartOf(vehicle.created_at)
  const hasOlder = useHasRefuels(vehicle?.id, isBeforeVehicle ? monthEndOf(preceding) : undefined)
  const previous = isBeforeVehicle && !hasOlder ? null : preceding

  return {
    month,
    period: month
      ? {from: month, to: monthEndOf(month)}
      : shown
        ? {from: periodStart, to: periodEnd}
        : {},
    /** The quarter or year that was asked for, if any. */
    longer: isLonger
      ? {label: periodLabel, isShown: shown === LONGER, show: () => show(LONGER)}
      : null,
    next,
    previous,
    show,
    showCurrent: () => show(month ?? currentMonthAnchor()),
    swipe: swipeBetween({previous, next, go: show}, month !== null),
  }
}

/** Whether any refuel was logged up to that day. */
const useHasRefuels = (vehicleId: number | undefined, to: string | undefined): boolean =>
  !!useQuery(refuelPage(to ? vehicleId : undefined, 1, {to})).data?.data.length
