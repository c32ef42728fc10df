import {countries} from './countries'

export type Units = {
  distance: 'km' | 'mi'
  volume: 'L' | 'gal_us' | 'gal_uk'
  consumption: 'l_per_100km' | 'km_per_l' | 'mpg_us' | 'mpg_uk'
  temperature: 'C' | 'F'
}

type Currency = {
  code: string
  symbol: string
  position: 'before' | 'after'
  decimals: number
  spacing: 'nbsp' | ' ' | 'none'
  group: number[]
  thousands: string
  decimal: string
}

export type Market = {
  code: string
  name: string
  name_vi: string
  currency: Currency
  units: Units
  timezone: string
  tier: 'full' | 'standard' | 'basic'
  features: Record<string, boolean>
}

const metric: Units = {
  distance: 'km',
  volume: 'L',
  consumption: 'l_per_100km',
  temperature: 'C',
}
const american: Units = {
  distance: 'mi',
  volume: 'gal_us',
  consumption: 'mpg_us',
  temperature: 'F',
}

const around = ['weather', 'nearby_fuel_stations', 'nearby_charging', 'nearby_garages']
const vietnamese = [
  'province_cascade',
  'fuel_price_board',
  'traffic_fines',
  'phong_thuy',
  'dang_kiem_centers',
  'legal_reminders',
  'device_shop',
  ...around,
]
const on = (names: string[]) => Object.fromEntries(names.map(name => [name, true]))

/** The countries that the service knows well; every other one gets a plain metric market. */
const known: Record<
  string,
  Pick<Market, 'tier' | 'units' | 'features'> & {money: Partial<Currency>}
> = {
  VN: {
    tier: 'full',
    units: metric,
    features: on(vietnamese),
    money: {symbol: 'đ', position: 'after', spacing: 'none', thousands: '.', decimal: ','},
  },
  US: {
    tier: 'standard',
    units: american,
    features: on(around),
    money: {symbol: '$', spacing: 'none'},
  },
  JP: {
    tier: 'standard',
    units: {...metric, consumption: 'km_per_l'},
    features: on(around),
    money: {symbol: '¥', spacing: 'none'},
  },
  MY: {tier: 'standard', units: metric, features: on(around), money: {symbol: 'RM'}},
}

const withoutCents = ['VND', 'JPY', 'KRW', 'IDR', 'LAK', 'KHR']

const markets = new Map(
  countries.map(([code, name, name_vi, , currency, timezone]): [string, Market] => {
    const {money, ...rest} = known[code] ?? {
      tier: 'basic',
      units: metric,
      features: {},
      money: {},
    }
    return [
      code,
      {
        code,
        name,
        name_vi,
        currency: {
          code: currency,
          symbol: currency,
          position: 'before',
          decimals: withoutCents.includes(currency) ? 0 : 2,
          spacing: 'nbsp',
          group: [3],
          thousands: ',',
          decimal: '.',
          ...money,
        },
        timezone,
        ...rest,
      },
    ]
  }),
)

const home = markets.get('VN') as Market

export const isCountry = (code: string) => markets.has(code)
export const marketOf = (code: string | null | undefined) => markets.get(code ?? '') ?? home
export const marketOfCountry = (englishName: string | null) =>
  [...markets.values()].find(market => market.name === englishName) ?? home

export const selectableMarkets = [...markets.values()].filter(market => known[market.code])

export const pickerCountries = countries.map(([code, name, name_vi, name_native, currency]) => ({
  code,
  name,
  name_vi,
  name_native,
  currency,
  tier: marketOf(code).tier,
}))
