import type {ReactNode} from 'react'
import {StyleSheet} from 'react-native'
import type {Refuel} from '@/api/refuels'
import {Chip, ChipRow} from '@/components/choices/Chip'
import {AidedRow} from '@/components/form/AidedRow'
import {Input} from '@/components/form/Input'
import {Labelled} from '@/components/form/Labelled'
import {useT} from '@/i18n'
import {recentStations} from './stations'

type Props = {
  value: string
  onChange(station: string): void
  /** The vehicle's last refuels, whose stations are offered. */
  refuels: readonly Refuel[]
  aids?: ReactNode
  /** Stands in place of the usual stations. */
  children?: ReactNode
}

export function StationField({value, onChange, refuels, aids, children}: Props) {
  const t = useT()
  const usual = recentStations(refuels)
  return (
    <Labelled name="cay_xang" label={t('refuels.station_label')}>
      <AidedRow narrowest={200} aids={aids}>
        <Input
          placeholder={t('refuels.station_placeholder')}
          value={value}
          onChangeText={onChange}
        />
      </AidedRow>
      {children ||
        (usual.length > 0 && (
          <ChipRow toEdge style={styles.usual}>
            {usual.map(station => (
              <Chip
                key={station}
                small
                icon="history"
                label={station}
                onPress={() => onChange(station)}
              />
            ))}
          </ChipRow>
        ))}
    </Labelled>
  )
}

const styles = StyleSheet.create({
  usual: {marginTop: 0},
})
