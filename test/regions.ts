import {type Market, regionFromMarket} from '@/region'

/** Markets as the backend sends them, for tests that show money and distances. */
export const usMarket: Market = {
  code: 'us',
  name: 'United States',
  name_vi: 'Hoa Kỳ',
  currency: {code: 'USD', symbol: '$', decimals: 2, thousands: ',', decimal: '.'},
  units: {distance: 'mi', volume: 'gal_us', consumption: 'mpg_us', temperature: 'F'},
}

export const malaysianMarket: Market = {
  code: 'MY',
  name: 'Malaysia',
  name_vi: 'Malaysia',
  currency: {code: 'MYR', symbol: 'RM', decimals: 2, spacing: ' ', thousands: ',', decimal: '.'},
  units: {distance: 'km', volume: 'L', consumption: 'l_per_100km', temperature: 'C'},
}

export const usRegion = regionFromMarket(usMarket)
export const malaysianRegion = regionFromMarket(malaysianMarket)
export const ukRegion = regionFromMarket({
  ...usMarket,
  code: 'GB',
  currency: {code: 'GBP', symbol: '£', decimals: 2, thousands: ',', decimal: '.'},
  units: {distance: 'mi', volume: 'gal_uk', consumption: 'mpg_uk', temperature: 'C'},
})
export const indianRegion = regionFromMarket({
  ...malaysianMarket,
  code: 'IN',
  currency: {code: 'INR', symbol: '₹', decimals: 2, group: [3, 2], thousands: ',', decimal: '.'},
  units: {distance: 'km', volume: 'L', consumption: 'km_per_l', temperature: 'C'},
})
export const japaneseRegion = regionFromMarket({
  ...malaysianMarket,
  code: 'JP',
  currency: {code: 'JPY', symbol: '円', position: 'after', decimals: 0, thousands: ','},
  units: {distance: 'km', volume: 'L', consumption: 'km_per_l', temperature: 'C'},
})
