import {formatEconomy, formatKm, formatVND, regionFromMarket} from '@/region'
import {type Figure, microseconds} from './bench'

const region = regionFromMarket({
  code: 'US',
  name: 'United States',
  name_vi: 'Hoa Kỳ',
  currency: {code: 'USD', symbol: '$', decimals: 2, thousands: ',', decimal: '.'},
  units: {distance: 'mi', volume: 'gal_us', consumption: 'mpg_us', temperature: 'F'},
})

/** A list row writes three or four values, and a fast scroll draws dozens of rows a frame. */
export default function formatting(): Figure[] {
  const row = microseconds(call => {
    formatVND(call * 1234.5, region)
    formatKm(call * 12.3, region)
    formatEconomy(4 + (call % 90) / 10, region)
  })
  const formatter = microseconds(
    call => new Intl.NumberFormat('en-US', {minimumFractionDigits: 2}).format(call * 1234.5),
    2000,
  )
  return [
    {name: 'one value', value: row / 3, unit: 'µs', atMost: 5},
    {
      name: 'one value, against a formatter object built for it',
      value: row / 3 / formatter,
      unit: 'times as long',
      atMost: 0.2,
    },
  ]
}
