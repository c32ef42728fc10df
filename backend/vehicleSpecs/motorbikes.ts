import {folded} from '@/data/search'
import type {Figures, ModelRow, VersionRow} from './catalogue'

const motorbike = (
  id: number,
  brand: string,
  name: string,
  figures: Figures,
  versions: VersionRow[] = [[1, '']],
): ModelRow => ({id, brand, name, figures: {seats: 2, ...figures}, versions, isMotorbike: true})

const electric = (id: number, brand: string, name: string, figures: Figures): ModelRow => ({
  ...motorbike(id, brand, name, {...figures, isAirCooled: true}, [[1, '', 2022]]),
  kind: 'electric',
})

const air = {isAirCooled: true} as const
const chain = {hasChain: true} as const

/** Motorbikes on Vietnamese roads, and a few that are ridden abroad. */
export const motorbikes: ModelRow[] = [
  motorbike(3001, 'Honda', 'Wave Alpha', {tank: 3.7, ...air, ...chain}),
  motorbike(3002, 'Honda', 'Wave RSX', {tank: 4, ...air, ...chain}),
  motorbike(3003, 'Honda', 'Future', {tank: 4.6, ...air, ...chain}, [[1, '125 FI', 2018]]),
  motorbike(3004, 'Honda', 'Vision', {tank: 4.9, comb: 1.85, ...air}, [[1, '110', 2021]]),
  motorbike(3005, 'Honda', 'Lead', {tank: 6}, [[1, '125', 2021]]),
  motorbike(3006, 'Honda', 'Air Blade', {tank: 4.4}, [
    [1, '125', 2020],
    [2, '160', 2022],
  ]),
  motorbike(3007, 'Honda', 'SH', {}, [
    [1, '125i', 2020],
    [2, '150i', 2020, 2021],
    [3, '160i', 2022],
  ]),
  motorbike(3008, 'Honda', 'SH Mode', {tank: 5.6}, [[1, '125', 2020]]),
  motorbike(3009, 'Honda', 'Vario', {tank: 5.5}, [
    [1, '125', 2022],
    [2, '160', 2022],
  ]),
  motorbike(3010, 'Honda', 'Winner X', {tank: 4.5, ...chain}, [[1, '150', 2019]]),
  motorbike(3011, 'Honda', 'Rebel 500', {tank: 11.2, ...chain}, [[1, '', 2017]]),
  motorbike(3012, 'Honda', 'Blade', {...air, ...chain}),
  motorbike(3013, 'Honda', 'Dream', {...air, ...chain}),
  motorbike(3014, 'Honda', 'Super Cub', {...air, ...chain}),
  motorbike(3101, 'Yamaha', 'Exciter', chain, [
    [1, '150', 2015, 2021],
    [2, '155 VVA', 2021, null, {tank: 5.4}],
  ]),
  motorbike(3102, 'Yamaha', 'Sirius', {...air, ...chain}),
  motorbike(3103, 'Yamaha', 'Janus', {tank: 4.2, ...air}),
  motorbike(3104, 'Yamaha', 'Grande', {tank: 4.4, ...air}),
  motorbike(3105, 'Yamaha', 'NVX', {tank: 5.5}, [[1, '155 VVA', 2021]]),
  motorbike(3106, 'Yamaha', 'R15', {tank: 11, ...chain}),
  motorbike(3107, 'Yamaha', 'MT-15', {tank: 10, ...chain}),
  motorbike(3201, 'Suzuki', 'Raider R150', {tank: 4, ...chain}),
  motorbike(3301, 'Piaggio', 'Vespa Sprint', air),
  motorbike(3302, 'Piaggio', 'Liberty', {tank: 6, ...air}),
  motorbike(3401, 'SYM', 'Attila', air),
  motorbike(3501, 'Kawasaki', 'Ninja 400', {tank: 14, ...chain}),
  electric(3601, 'VinFast', 'Klara S', {battery: 3.5}),
  electric(3602, 'VinFast', 'Feliz S', {battery: 3.5, range: 198}),
  electric(3603, 'VinFast', 'Evo200', {battery: 3.5, range: 203}),
  electric(3604, 'VinFast', 'Vento S', {battery: 3.5, range: 160}),
  electric(3605, 'VinFast', 'Theon S', {}),
]

const MAKES =
  /^(aprilia|benelli|dat ?bike|ducati|harley|kawasaki|ktm|kymco|piaggio|royal enfield|sym|triumph|vespa|yadea|yamaha)\b/

/** Whether whatever that make sells is a motorbike. */
export const buildsMotorbikes = (make: string | null): boolean => MAKES.test(folded(make))
