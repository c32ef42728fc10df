import {useRegion} from '@/stores/region'
import type {GroupedInputProps} from './GroupedInput'
import {halfWidth} from './groupedText'
import {Input} from './Input'

/** A figure too small for groups, such as litres: both separators mean the decimal mark. */
export function DecimalInput({value, placeholder, onChangeText, ...props}: GroupedInputProps) {
  const {decimalSep} = useRegion()
  return (
    <Input
      {...props}
      inputMode="decimal"
      placeholder={placeholder?.replace(/[.,]/, decimalSep)}
      value={value.replace('.', decimalSep)}
      onChangeText={text => onChangeText(withPoint(text))}
    />
  )
}

/** No more than is stored. */
const DECIMALS = 3

/** A second mark says that the first one set thousands apart, as in "1.234,5", or it changes nothing. */
function withPoint(text: string): string {
  const [first = '', ...more] = halfWidth(text)
    .split(/[.,]/)
    .map(part => part.replace(/\D/g, ''))
  if (!more.length) return first
  const groups = more.slice(0, -1)
  const areGroups = groups.every(({length}) => length === 3)
  const [whole, fraction] = areGroups
    ? [first + groups.join(''), more.at(-1) ?? '']
    : [first, more.join('')]
  return `${whole}.${fraction.slice(0, DECIMALS)}`
}
