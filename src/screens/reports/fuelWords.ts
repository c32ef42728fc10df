import {createContext, useContext, useMemo} from 'react'
import {type TextKey, type Translate, useT} from '@/i18n'

/** Whether what is shown inside is about an electric vehicle, whose fuel is what it was charged for. */
export const IsCharged = createContext(false)

/** What is said of charging in place of fuel. */
const CHARGING: Partial<Record<TextKey, TextKey>> = {
  'reports.fuel_cost': 'reports.charging_cost',
  'reports.refuels_count': 'reports.charges_count',
  'reports.refuel_label': 'home.charging_short',
  'reports.forecast_fuel': 'home.charging_short',
  'reports.monthly_cost_chart_title': 'reports.monthly_charging_chart_title',
  'reports.insight_fuel_cost_up': 'reports.insight_charging_cost_up',
  'reports.insight_fuel_cost_down': 'reports.insight_charging_cost_down',
  'year_review.fuel_cost': 'home.charging_short',
  'year_review.share_fuel': 'year_review.share_charging',
}

/** Translates texts that may speak of fuel. */
export function useFuelT(): Translate {
  const t = useT()
  const isCharged = useContext(IsCharged)
  return useMemo(
    () => (isCharged ? (key, params) => t(CHARGING[key] ?? key, params) : t),
    [t, isCharged],
  )
}
