import {type StyleProp, StyleSheet, type TextStyle} from 'react-native'
import {Text} from '@/components/Text'
import {useFormat} from '@/stores/region'

type Props = {
  /** A refuel or a service, which may have only what the server estimates. */
  record: {odometer?: number | null; est_odo?: number | null}
  style?: StyleProp<TextStyle>
}

/** How far the vehicle had come at a record of its log. */
export function OdometerAt({record: {odometer, est_odo}, style}: Props) {
  const {formatKm} = useFormat()
  const known = odometer ?? est_odo
  if (known == null) return null
  return (
    <Text tone="quiet" style={[style, odometer == null && styles.estimated]}>
      {odometer == null && '~'}
      {formatKm(known)}
    </Text>
  )
}

const styles = StyleSheet.create({estimated: {fontStyle: 'italic'}})
