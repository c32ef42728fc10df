import {fuelUsedOn, type ObdSessionSummary} from '@/api/obdSummary'
import type {IconName} from '@/components/icons/Icon'
import {knownCodesOf} from '@/data/carVerdict'
import type {TextKey, Translate} from '@/i18n'
import {formatNumber} from '@/region'

type Row = {
  label: TextKey
  icon: IconName
  /** Null when it isn't known, which leaves it out. */
  value(summary: ObdSessionSummary, t: Translate): string | null
  unit?: string
  /** What a tap tells more about. */
  more?: 'score' | 'economy' | 'codes'
}
type VitalFigure = Omit<Row, 'value'> & {value: string}
type VitalGroup = {title: TextKey; vitals: readonly VitalFigure[]}

type Known = number | null | undefined

const whole = (value: Known) => (value == null ? null : `${Math.round(value)}`)
const tenths = (value: Known) => (value == null ? null : formatNumber(value, 1))
const asStored = (value: Known) => (value == null ? null : `${value}`)
const unlessNone = (count: Known) => (count ? `${count}` : null)
const between = (low: string | null, high: string | null) => low && high && `${low}-${high}`

const TABLE: readonly {title: TextKey; rows: readonly Row[]}[] = [
  {
    title: 'obd.vital_section_engine',
    rows: [
      {
        label: 'obd.report_coolant',
        icon: 'thermometer-half',
        value: coolant,
        unit: '°C',
      },
      {
        label: 'obd.report_idle_rpm',
        icon: 'cogs',
        value: ({rpm_idle_avg}) => whole(rpm_idle_avg),
      },
      {
        label: 'obd.report_load',
        icon: 'fire',
        value: ({load_avg}) => whole(load_avg),
        unit: '%',
      },
      {
        label: 'obd.report_rpm_avg',
        icon: 'tachometer-alt',
        value: ({rpm_avg}) => whole(rpm_avg),
      },
      {
        label: 'obd.report_oil_temp',
        icon: 'oil-can',
        value: ({oil_temp_avg, oil_temp_max}) => between(whole(oil_temp_avg), whole(oil_temp_max)),
        unit: '°C',
      },
    ],
  },
  {
    title: 'obd.vital_section_electrical',
    rows: [
      {
        label: 'obd.report_voltage',
        icon: 'bolt',
        value: ({voltage_avg}) => tenths(voltage_avg),
        unit: 'V',
      },
      {
        label: 'obd.report_voltage_range',
        icon: 'bolt',
        value: ({voltage_min, voltage_max}) => between(tenths(voltage_min), tenths(voltage_max)),
        unit: 'V',
      },
    ],
  },
  {
    title: 'obd.vital_section_fuel',
    rows: [
      {
        label: 'obd.report_fuel_used',
        icon: 'gas-pump',
        value: summary => tenths(fuelUsedOn(summary)),
        unit: ' L',
      },
      {
        label: 'obd.report_fuel_level',
        icon: 'battery-half',
        value: ({fuel_level_avg}) => whole(fuel_level_avg),
        unit: '%',
      },
      {
        label: 'obd.report_fuel_economy',
        icon: 'gas-pump',
        value: ({fuel_economy_l100_avg}) => tenths(fuel_economy_l100_avg),
        unit: ' L/100km',
        more: 'economy',
      },
    ],
  },
  {
    title: 'obd.vital_section_performance',
    rows: [
      {
        label: 'obd.report_top_speed',
        icon: 'tachometer-alt',
        value: ({speed_max}) => asStored(speed_max),
        unit: ' km/h',
      },
      {
        label: 'obd.report_speed_avg',
        icon: 'tachometer-alt',
        value: ({speed_avg_moving}) => whole(speed_avg_moving),
        unit: ' km/h',
      },
    ],
  },
  {
    title: 'obd.vital_section_safety',
    rows: [
      {
        label: 'obd.report_driving_score',
        icon: 'star',
        value: ({driving_score}) => asStored(driving_score),
        unit: '/100',
        more: 'score',
      },
      {
        label: 'obd.report_harsh_brake',
        icon: 'exclamation-triangle',
        value: ({harsh_brake_count}) => unlessNone(harsh_brake_count),
      },
      {
        label: 'obd.report_harsh_accel',
        icon: 'bolt',
        value: ({harsh_accel_count}) => unlessNone(harsh_accel_count),
      },
    ],
  },
  {
    title: 'obd.vital_section_diagnostics',
    rows: [
      {
        label: 'obd.report_dtc',
        icon: 'exclamation-circle',
        value: summary => asStored(knownCodesOf(summary)),
        more: 'codes',
      },
      {
        label: 'obd.report_mil',
        icon: 'exclamation-triangle',
        value: ({mil_on}, t) =>
          mil_on == null ? null : t(mil_on ? 'obd.report_mil_on' : 'obd.report_mil_off'),
      },
      {label: 'obd.report_readiness', icon: 'clipboard-check', value: readiness},
    ],
  },
  {
    title: 'obd.vital_section_ambient',
    rows: [
      {
        label: 'obd.report_ambient_temp',
        icon: 'temperature-low',
        value: ({ambient_temp_avg}) => whole(ambient_temp_avg),
        unit: '°C',
      },
    ],
  },
]

/** The lowest and the highest temperature, or the one that is known. */
function coolant({coolant_min, coolant_max}: ObdSessionSummary): string | null {
  const ends = [coolant_min, coolant_max].filter(value => value != null)
  return [...new Set(ends)].join('-') || null
}

/** How many checks of the exhaust are done, only while some are still to come. */
function readiness(summary: ObdSessionSummary): string | null {
  const {readiness_ready_count: ready, readiness_supported_count: supported} = summary
  if (ready == null || supported == null || ready >= supported) return null
  return `${ready}/${supported}`
}

/** The figures of a session, by what they are about. */
export const vitalsOf = (summary: ObdSessionSummary, t: Translate): VitalGroup[] =>
  TABLE.map(({title, rows}) => ({
    title,
    vitals: rows.flatMap(({value, ...row}) => {
      const text = value(summary, t)
      return text === null ? [] : [{...row, value: text}]
    }),
  })).filter(({vitals}) => vitals.length > 0)
