import {type CockpitSizes, clamp} from '@/screens/liveCar/cockpit/sizes'
import {SIZE_SCALE, type SignSize} from '@/stores/speedWarnings'

/** The sizes of clock, date and speed sign, which go with that of the gauges. */
export function hudSizes(gaugeSize: number, signSize: SignSize) {
  const clock = Math.max(18, (Math.min(40, gaugeSize * 0.16) * 2) / 3)
  return {
    clock,
    date: clamp(clock * 0.34, 10, 13),
    sign: clamp(gaugeSize * 0.32, 56, 100) * SIZE_SCALE[signSize],
  }
}

export type HudSizes = ReturnType<typeof hudSizes>

/** Whether a sign in the second line would lie on the scale of the gauge that stands beside the map. */
export const coversScale = ({sign}: HudSizes, {height, gaugeSize}: CockpitSizes): boolean =>
  32 + sign > (height - 66) / 2 - 0.215 * gaugeSize
