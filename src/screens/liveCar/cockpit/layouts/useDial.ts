import {useT} from '@/i18n'
import type {CockpitMetricValue, PrimaryKey} from '@/screens/liveCar/car/metrics'
import {primaryMetric} from '@/screens/liveCar/car/metrics'

/** The value, scale and names of a dial, whatever it looks like. */
export function useDial(metrics: readonly CockpitMetricValue[], key: PrimaryKey) {
  const t = useT()
  const {def, value} = primaryMetric(metrics, key)
  const {max, unit, quantizeStep, labelKey} = def
  return {value, min: 0, max, unit, quantizeStep, label: t(labelKey)}
}
