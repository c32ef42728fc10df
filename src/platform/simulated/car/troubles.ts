import type {DriveState} from '../drive'

/** The values from which all others of the car follow. */
export type Running = DriveState & {voltage: number}

type Trouble = {
  label: string
  /** The values that the trouble changes, so many seconds after it began. */
  change(car: Running, seconds: number): Partial<Running>
}

/** What can be wrong with the engine itself. Most of it shows only after a while. */
export const TROUBLES = {
  none: {label: 'None', change: () => ({})},
  overheats: {
    label: 'Engine and oil overheat',
    change: ({coolantTempC, oilTempC}, seconds) => ({
      coolantTempC: coolantTempC + Math.min(26, 0.3 * seconds),
      oilTempC: oilTempC + Math.min(45, 0.3 * seconds),
    }),
  },
  staysCold: {
    label: 'Engine stays cold',
    change: ({coolantTempC}) => ({coolantTempC: Math.min(coolantTempC, 62)}),
  },
  idlesFast: {
    label: 'Idles too fast',
    change: ({rpm}) => ({rpm: Math.max(rpm, 1450)}),
  },
  losesVoltage: {
    label: 'Battery is not charged',
    change: ({voltage}, seconds) => ({voltage: voltage - Math.min(2.8, 0.01 * seconds)}),
  },
  overcharges: {
    label: 'Battery is overcharged',
    change: ({voltage}, seconds) => ({voltage: voltage + Math.min(1.5, 0.02 * seconds)}),
  },
  stopsAtLights: {
    label: 'Engine rests at lights',
    change: ({speedKmh}) => (speedKmh ? {} : {rpm: 0, engineLoadPct: 0, voltage: 12.3}),
  },
} satisfies Record<string, Trouble>

export type TroubleName = keyof typeof TROUBLES
