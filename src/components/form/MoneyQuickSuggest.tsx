import {StyleSheet} from 'react-native'
import {moneyDecimals} from '@/region'
import {useRegion} from '@/stores/region'
import {Chip, ChipRow} from '../choices/Chip'
import {formatThousands} from './groupedText'

const FACTORS = [1000, 10_000, 100_000, 1_000_000]
const HIGHEST = 10_000_000

type Props = {
  /** What the money field above holds. */
  rawValue: string
  onSelect(raw: string): void
}

/** Where nobody pays in single units, "150" offers 150.000 and 1.500.000. */
export function MoneyQuickSuggest({rawValue, onSelect}: Props) {
  const region = useRegion()
  if (moneyDecimals(region) > 0 || !/^[1-9]\d{0,2}$/.test(rawValue)) return null
  const amounts = FACTORS.map(factor => Number(rawValue) * factor).filter(
    amount => amount <= HIGHEST,
  )
  return (
    <ChipRow style={styles.row} contentContainerStyle={styles.chips}>
      {amounts.map(amount => (
        <Chip
          key={amount}
          small
          label={formatThousands(String(amount), 0, region)}
          onPress={() => onSelect(String(amount))}
        />
      ))}
    </ChipRow>
  )
}

const styles = StyleSheet.create({
  // The pills stand close to the field, while their targets reach further.
  row: {marginVertical: -4},
  chips: {gap: 6},
})
