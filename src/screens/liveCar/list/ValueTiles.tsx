import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {useStore} from 'zustand'
import type {IconName} from '@/components/icons/Icon'
import {space} from '@/components/look'
import {type TextKey, useT} from '@/i18n'
import {type CarSource, type CarValues, tellsValues} from '@/screens/liveCar/car/liveNumbers'
import {isAlarming} from '../car/alarming'
import type {LiveCar} from '../car/liveCar'
import {StatBox} from './StatBox'

type Tile = {
  /** The PID of mode 01. */
  pid: string
  label: TextKey | 'RPM'
  unit?: string
  icon: IconName
  color: string
  read(values: CarValues): number | null | undefined
}

const whole = (value: number | null | undefined) => (value == null ? null : Math.round(value))

/** As the list shows it, in km/h. */
export const speedOf = ({fast, smoothed}: CarValues) => whole(fast?.speedKmh ?? smoothed?.speedKmh)

const TILES: readonly Tile[] = [
  {
    pid: '0D',
    label: 'obd.stat_speed',
    unit: ' km/h',
    icon: 'tachometer-alt',
    color: '#3B82F6',
    read: speedOf,
  },
  {
    pid: '0C',
    label: 'RPM',
    icon: 'cogs',
    color: '#8B5CF6',
    read: ({fast, smoothed}) => whole(fast?.rpm ?? smoothed?.rpm),
  },
  {
    pid: '04',
    label: 'obd.stat_engine_load',
    unit: '%',
    icon: 'fire',
    color: '#F59E0B',
    read: ({smoothed}) => smoothed?.engineLoadPct,
  },
  {
    pid: '05',
    label: 'obd.stat_coolant',
    unit: '°C',
    icon: 'thermometer-half',
    color: '#EF4444',
    read: ({smoothed}) => smoothed?.coolantTempC,
  },
  {
    pid: '2F',
    label: 'obd.stat_fuel',
    unit: '%',
    icon: 'gas-pump',
    color: '#10B981',
    read: ({smoothed}) => smoothed?.fuelLevelPct,
  },
  {
    pid: '5C',
    label: 'obd.stat_oil_temp',
    unit: '°C',
    icon: 'oil-can',
    color: '#F97316',
    read: ({smoothed}) => smoothed?.oilTempC,
  },
  {
    pid: '11',
    label: 'obd.stat_throttle',
    unit: '%',
    icon: 'sliders-h',
    color: '#14B8A6',
    read: ({smoothed}) => smoothed?.throttlePct,
  },
  {
    pid: '42',
    label: 'obd.stat_voltage',
    unit: 'V',
    icon: 'battery-full',
    color: '#6366F1',
    read: ({smoothed}) => smoothed?.controlModuleVoltage,
  },
]

/** The values that the car supports, paler once the link is gone. */
export function ValueTiles({car: {values, capability, isConnected}}: {car: LiveCar}) {
  const {width, height} = useWindowDimensions()
  const hasReading = useStore(values, tellsValues)
  const shown = TILES.filter(({pid}) => capability?.supportedPids.includes(pid) ?? true)
  const perRow = width > height ? 4 : 2
  const rows = shown.flatMap((_, at) => (at % perRow ? [] : [shown.slice(at, at + perRow)]))
  return (
    <View style={[styles.tiles, !isConnected && hasReading && styles.past]}>
      {rows.map(row => (
        <View key={row[0]?.pid} style={styles.row}>
          {row.map(tile => (
            <ValueTile key={tile.pid} values={values} {...tile} />
          ))}
        </View>
      ))}
    </View>
  )
}

/** Draws when its own value changes. */
function ValueTile({values, read, label, ...look}: Tile & {values: CarSource}) {
  const t = useT()
  const value = useStore(values, all => read(all) ?? null)
  const alarms = useStore(values, all => isAlarming(all, look))
  return (
    <StatBox
      label={label === 'RPM' ? label : t(label)}
      value={value}
      isAlarming={alarms}
      {...look}
    />
  )
}

const styles = StyleSheet.create({
  tiles: {gap: space.s},
  row: {flexDirection: 'row', gap: space.s},
  past: {opacity: 0.5},
})
