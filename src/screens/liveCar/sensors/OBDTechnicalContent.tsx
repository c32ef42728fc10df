import {useEffect, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {space} from '@/components/look'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {elm327} from '@/services/obd/elm327'
import type {LiveCar} from '../car/liveCar'
import {BatteryTest} from './BatteryTest'
import {Coverage} from './Coverage'
import {Identity} from './Identity'
import {ParameterList} from './ParameterList'
import {Columns} from './ParameterRow'
import {PARAMETERS} from './parameters'
import {useReadings} from './useReadings'

/** Everything that the app reads from a car, as it comes. */
export function OBDTechnicalContent({vehicleId, car}: {vehicleId: number; car: LiveCar}) {
  const t = useT()
  const readings = useReadings(car)
  const supported = useSupported(vehicleId, car.capability)
  const {details} = car
  return (
    <ParameterList
      parameters={PARAMETERS}
      readings={readings}
      supported={supported}
      header={
        <View style={styles.head}>
          <Text tone="quiet">{t('obd.tech_subtitle')}</Text>
          {details ? (
            <>
              <Identity details={details} />
              <BatteryTest readings={readings} />
            </>
          ) : (
            <Text>{t('obd.tech_not_connected')}</Text>
          )}
          {supported && <Coverage supported={supported} />}
          <Columns>
            <Text kind="caption" tone="quiet">
              {t('obd.tech_col_pid')}
            </Text>
            <Text kind="caption" tone="quiet">
              {t('obd.tech_col_name')}
            </Text>
            <Text kind="caption" tone="quiet" style={styles.value}>
              {t('obd.tech_col_value')}
            </Text>
          </Columns>
        </View>
      }
    />
  )
}

/** Null: not known, so everything may come. */
function useSupported(vehicleId: number, found: unknown): ReadonlySet<string> | null {
  const [supported, setSupported] = useState<ReadonlySet<string> | null>(null)
  // biome-ignore lint/correctness/useExhaustiveDependencies: a list that was read anew is kept anew
  useEffect(() => {
    let isOver = false
    elm327.getCachedCapability(vehicleId).then(
      capability => {
        const pids = capability?.supportedPids.map(pid => pid.toUpperCase())
        if (!isOver) setSupported(pids ? new Set(pids) : null)
      },
      () => {},
    )
    return () => {
      isOver = true
    }
  }, [vehicleId, found])
  return supported
}

const styles = StyleSheet.create({
  head: {gap: space.l},
  value: {textAlign: 'right'},
})
