import {type Language, text} from '../http/language'

export type FuelType = {
  id: number
  /** The name. */
  ten: string
  /** The group: petrol or diesel. */
  nhom: 'xang' | 'dau'
  /** False: no longer sold, but still named by old refuels. */
  kich_hoat: boolean
  /** The made-up price of a litre swings around this; missing where no prices are published. */
  base?: number
}

const type = (id: number, name: string, group: FuelType['nhom'], base?: number): FuelType => ({
  id,
  ten: name,
  nhom: group,
  kich_hoat: true,
  base,
})

const everywhere = [type(901, 'Petrol', 'xang'), type(902, 'Diesel', 'dau')]

const byCountry: Record<string, FuelType[]> = {
  VN: [
    type(4, 'Xăng E10 RON 95-III', 'xang', 23_100),
    {...type(1, 'Xăng RON 95-III', 'xang', 23_400), kich_hoat: false},
    type(2, 'Xăng RON 95-V', 'xang', 23_900),
    type(3, 'Xăng E5 RON 92', 'xang', 22_800),
    type(5, 'Dầu DO 0,05S', 'dau', 21_600),
    type(6, 'Dầu DO 0,001S', 'dau', 21_900),
    {...type(7, 'Xăng RON 92', 'xang', 22_600), kich_hoat: false},
  ],
  US: [
    type(101, 'Regular', 'xang'),
    type(102, 'Midgrade', 'xang'),
    type(103, 'Premium', 'xang'),
    type(104, 'Diesel', 'dau'),
  ],
  JP: [type(201, 'レギュラー', 'xang'), type(202, 'ハイオク', 'xang'), type(203, '軽油', 'dau')],
  MY: [type(301, 'RON 95', 'xang'), type(302, 'RON 97', 'xang'), type(303, 'Diesel', 'dau')],
}

const all = new Map([...Object.values(byCountry), everywhere].flat().map(fuel => [fuel.id, fuel]))

export const fuelTypesIn = (country: string) => byCountry[country] ?? everywhere
export const fuelType = (id: number | null | undefined) => all.get(id ?? 0)

/** The usual petrol of Vietnam: since June 2026 it is sold with a tenth of ethanol. */
export const usualPetrol = (day: string) => fuelType(day < '2026-06-01' ? 1 : 4)

const KINDS = {
  Xăng: text('Xăng', 'Petrol', 'ガソリン'),
  Dầu: text('Dầu', 'Diesel', '軽油'),
  Điện: text('Điện', 'Electricity', '電気'),
}

/** A fuel as screens name it, such as "Petrol E10 RON 95-III". */
export const fuelName = (stored: string, language: Language): string =>
  stored.replace(/^(?:Xăng|Dầu|Điện)(?= |$)/, kind => KINDS[kind as keyof typeof KINDS][language])
