import type {CustomPidDefinition} from '@/data/customPids/definition'
import type {TextKey, Translate} from '@/i18n'

/** The texts of what makers' own values are, by the labels that begin so. */
const NAMES: readonly (readonly [label: RegExp, name: TextKey])[] = [
  [/^odometer/i, 'obd.own_odometer'],
  [/^SOC pin cao áp|^battery pack state of charge/i, 'obd.own_charge'],
  [/^Sức khoẻ pin cao áp/, 'obd.own_battery_health'],
  [/^Dòng điện pin cao áp/, 'obd.own_battery_current'],
  [/^Điện áp pin cao áp/, 'obd.own_battery_voltage'],
  [/^Điện áp cell pin cao nhất/, 'obd.own_cell_highest'],
  [/^Điện áp cell pin thấp nhất/, 'obd.own_cell_lowest'],
  [/^Nhiệt độ pin cao áp cao nhất/, 'obd.own_battery_temp_highest'],
  [/^Nhiệt độ pin cao áp thấp nhất/, 'obd.own_battery_temp_lowest'],
  [/^Nhiệt độ pin cao áp/, 'obd.own_battery_temp'],
  [/^12V battery charge/, 'obd.own_small_battery_charge'],
  [/^Điện áp ắc quy phụ 12V|battery voltage/i, 'obd.own_small_battery'],
  [/^total DC charging time/i, 'obd.own_charging_time'],
  [/front left/i, 'obd.own_tire_front_left'],
  [/front right/i, 'obd.own_tire_front_right'],
  [/rear right/i, 'obd.own_tire_rear_right'],
  [/coolant temperature/i, 'obd.stat_coolant'],
  [/oil temperature/i, 'obd.stat_oil_temp'],
  [/ambient temperature/i, 'obd.stat_ambient_temp'],
  [/cabin temperature/i, 'obd.own_cabin_temp'],
  [/^fuel level/i, 'obd.stat_fuel'],
]

/** The server's catalogue may know values that have only their label. */
export function nameOf({label}: CustomPidDefinition, t: Translate): string {
  const name = NAMES.find(([known]) => known.test(label))?.[1]
  return name ? t(name) : label
}

const SIGNS: Readonly<Record<string, string>> = {
  kilometers: 'km',
  miles: 'mi',
  celsius: '°C',
  kilopascal: 'kPa',
  bars: 'bar',
  volts: 'V',
  percent: '%',
  liters: 'L',
  hours: 'h',
  // The source doesn't know it.
  scalar: '',
}

export const signOf = ({unit}: CustomPidDefinition): string => SIGNS[unit] ?? unit
