import {memo, startTransition, useEffect, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {space} from '@/components/look'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {useLetterSize} from '@/platform/letters'
import {formatShort} from '@/region'
import {monoFontFamily} from '@/screens/liveCar/cockpit/palette'
import {getActiveRules} from '@/services/obd/session/warnings/diagnosticRules'
import {useColors} from '@/stores/theme'
import {liveMetricStatus, METRIC_STATUS_COLOR, type MetricStatus} from './liveMetricStatus'
import type {Parameter} from './parameters'
import type {ReadingStore, Readings} from './useReadings'

type Props = {parameter: Parameter; readings: ReadingStore; isSupported: boolean}

export const ParameterRow = memo(({parameter, readings, isSupported}: Props) => {
  const t = useT()
  const {pid, name} = parameter
  return (
    <Columns>
      <Text kind="small" tone="quiet" style={styles.mono}>
        {pid}
      </Text>
      <Text kind="small">{name === 'RPM' ? name : t(name)}</Text>
      {isSupported ? (
        <Value parameter={parameter} readings={readings} />
      ) : (
        <Text kind="caption" tone="quiet" style={styles.value}>
          {t('obd.tech_unsupported')}
        </Text>
      )}
    </Columns>
  )
})

function Value({parameter, readings}: Omit<Props, 'isSupported'>) {
  const value = useInTime(readings, parameter, writtenValue)
  const status = useInTime(readings, parameter, statusOf)
  return (
    <Text
      bold
      kind="small"
      color={status ? METRIC_STATUS_COLOR[status] : undefined}
      style={styles.value}
    >
      {status && status !== 'ok' && '⚠ '}
      {value ?? '-'}
    </Text>
  )
}

/** Values may wait a moment for being drawn; a finger that scrolls may not. */
function useInTime<Shown extends string | null | undefined>(
  readings: ReadingStore,
  parameter: Parameter,
  select: (parameter: Parameter, all: Readings) => Shown,
): Shown {
  const [shown, show] = useState(() => select(parameter, readings.getState()))
  useEffect(() => {
    let last = select(parameter, readings.getState())
    show(last)
    return readings.subscribe(all => {
      const next = select(parameter, all)
      // React would keep an update that changes nothing until the next drawing, which may never come.
      if (next === last) return
      last = next
      startTransition(() => show(next))
    })
  }, [readings, parameter, select])
  return shown
}

const readingOf = (parameter: Parameter, {live, extended}: Readings): number | null =>
  ('live' in parameter ? live?.[parameter.live] : extended?.[parameter.extended]) ?? null

function writtenValue(parameter: Parameter, readings: Readings): string | null {
  const value = readingOf(parameter, readings)
  return value === null ? null : formatShort(value, 2) + parameter.unit
}

function statusOf(parameter: Parameter, readings: Readings): MetricStatus | null {
  const {live, findings, engineRunSeconds} = readings
  if (!parameter.signal || !live || readingOf(parameter, readings) === null) return null
  const signals = {...live, engineRunSeconds}
  return liveMetricStatus(parameter.signal, getActiveRules(), findings, signals)
}

/** A line of the table, with its three columns: PID, name and value. */
export function Columns({children: [pid, name, value]}: {children: React.ReactNode[]}) {
  const {border} = useColors()
  const letterSize = useLetterSize()
  return (
    <View accessible style={[styles.row, {borderBottomColor: border}]}>
      <View style={{width: 36 * letterSize}}>{pid}</View>
      <View style={styles.name}>{name}</View>
      <View style={styles.end}>{value}</View>
    </View>
  )
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.s,
    paddingVertical: space.s,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  mono: {fontFamily: monoFontFamily},
  name: {flex: 3},
  end: {flex: 2},
  value: {textAlign: 'right'},
})
