import {useState} from 'react'
import {type LayoutChangeEvent, View} from 'react-native'
import {ChipRow} from '@/components/choices/Chip'
import {tell} from '@/components/dialogs/dialogs'
import {useT} from '@/i18n'
import {useColors} from '@/stores/theme'
import type {CustomPidCoverage} from './coverageList'
import {Count, FilterChip} from './FilterChip'
import type {Wanted} from './rows'

type Props = {
  coverage: CustomPidCoverage
  wanted: Wanted
  onChange(change: Partial<Wanted>): void
}

/** The filters above the list. Each counts the whole list, whatever is searched for. */
export function Filters({coverage, wanted, onChange}: Props) {
  const t = useT()
  const {primary} = useColors()
  const [starts, setStarts] = useState<Record<string, number>>({})
  const placed = (name: string) => (event: LayoutChangeEvent) => {
    const {x} = event.nativeEvent.layout
    setStarts(before => ({...before, [name]: x}))
  }
  const experimental = coverage.vehicles.filter(row => row.odometer_experimental).length
  const offsets = Object.values(starts).sort((one, other) => one - other)
  const areAllPlaced = offsets.length === (experimental ? 3 : 2)

  return (
    <View>
      <ChipRow toEdge snapToOffsets={areAllPlaced ? offsets : undefined}>
        <View onLayout={placed('total')} style={{justifyContent: 'center'}}>
          <Count
            icon="car"
            color={primary}
            label={t('obd_coverage.stat_total', {n: coverage.vehicleCount})}
          />
        </View>
        <FilterChip
          icon="tachometer-alt"
          color="#15803D"
          label={t('obd_coverage.stat_odometer', {n: coverage.odometerCount})}
          isOn={wanted.odometer}
          onPress={() => onChange({odometer: !wanted.odometer})}
          onLayout={placed('odometer')}
        />
        {experimental > 0 && (
          <FilterChip
            icon="exclamation-triangle"
            color="#B45309"
            label={t('obd_coverage.stat_experimental', {n: experimental})}
            isOn={wanted.experimental}
            onPress={() => onChange({experimental: !wanted.experimental})}
            onLongPress={() =>
              tell('obd_coverage.odometer_experimental', 'obd_coverage.odometer_experimental_note')
            }
            onLayout={placed('experimental')}
          />
        )}
      </ChipRow>
    </View>
  )
}
