import {useEffect, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {Card} from '@/components/cards/Card'
import {space} from '@/components/look'
import {Text} from '@/components/Text'
import {type TextKey, useT} from '@/i18n'
import {monoFontFamily} from '@/screens/liveCar/cockpit/palette'
import type {CarDetails, CarIdentity} from '../car/liveCar'

const ROWS: readonly {name: keyof CarIdentity; label: TextKey}[] = [
  {name: 'vin', label: 'obd.vehicle_info_vin'},
  {name: 'calibrationId', label: 'obd.vehicle_info_cid'},
  {name: 'cvn', label: 'obd.vehicle_info_cvn'},
]

/** What the engine's control unit says it is. */
export function Identity({details}: {details: CarDetails}) {
  const t = useT()
  const identity = useIdentity(details)
  const known = ROWS.filter(({name}) => identity?.[name])
  if (!known.length) return null
  return (
    <Card style={styles.card}>
      <Text role="heading" kind="strong">
        {t('obd.vehicle_info_title')}
      </Text>
      {known.map(({name, label}) => (
        <View key={name} style={styles.row}>
          <Text kind="small" tone="quiet" style={styles.label}>
            {t(label)}
          </Text>
          <Text bold selectable kind="small" style={styles.value}>
            {identity?.[name]}
          </Text>
        </View>
      ))}
    </Card>
  )
}

function useIdentity(details: CarDetails): CarIdentity | null {
  const [identity, setIdentity] = useState<CarIdentity | null>(null)
  useEffect(() => {
    let isOver = false
    details.readIdentity().then(
      read => !isOver && setIdentity(read),
      () => {},
    )
    return () => {
      isOver = true
    }
  }, [details])
  return identity
}

const styles = StyleSheet.create({
  card: {gap: space.s},
  row: {flexDirection: 'row', flexWrap: 'wrap', columnGap: space.m},
  label: {flexGrow: 1, flexShrink: 1},
  value: {flexShrink: 1, marginLeft: 'auto', fontFamily: monoFontFamily},
})
