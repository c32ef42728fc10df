import {PeriodBar} from '@/components/choices/PeriodBar'
import {useT} from '@/i18n'
import {fmtMonthLabel} from '@/region/months'
import type {MonthView} from './useMonthView'

/** Nothing while the whole log is shown. */
export function MonthBar({view}: {view: MonthView}) {
  const t = useT()
  const {month, previous, next, show} = view
  if (!month) return null
  return (
    <PeriodBar
      label={t('refuels.viewing_period', {label: fmtMonthLabel(month)})}
      previous={previous}
      next={next}
      nameOf={fmtMonthLabel}
      onPress={show}
    />
  )
}
