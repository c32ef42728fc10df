import type {TextKey, Translate} from '@/i18n'
import type {FreezeFrame} from '@/services/obd/elm327'

const LINES: readonly {from: keyof FreezeFrame; label: TextKey; unit: string}[] = [
  {from: 'rpm', label: 'obd.sys_reading_rpm', unit: ' rpm'},
  {from: 'speedKmh', label: 'obd.stat_speed', unit: ' km/h'},
  {from: 'coolantTempC', label: 'obd.sys_reading_coolant', unit: '°C'},
  {from: 'engineLoadPct', label: 'obd.sys_reading_load', unit: '%'},
  {from: 'fuelTrimShortB1Pct', label: 'obd.stat_fuel_trim', unit: '%'},
  {from: 'controlModuleVoltage', label: 'obd.sys_reading_voltage', unit: 'V'},
]

/** What the car kept of the moment in which a code appeared, a line a value. */
export function formatFreezeFrame(frame: FreezeFrame, t: Translate): string {
  const lines = LINES.flatMap(({from, label, unit}) => {
    const value = frame[from]
    if (value === null) return []
    return `${t(label)}: ${from === 'rpm' ? Math.round(value) : value}${unit}`
  })
  return lines.join('\n') || t('obd.freeze_frame_empty')
}
