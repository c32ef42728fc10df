import {namesOf} from '../maintenance/names'

export type RepairedPart = 'charging' | 'cooling'

const repairs: Record<RepairedPart, string> = {
  charging:
    'Máy phát, Củ phát, Sửa máy phát, Sửa củ phát, Tiết chế, Alternator!, Alternator replacement, Alternator repair, Repair alternator, オルタネーター!, オルタネーター修理',
  cooling:
    'Két nước, Sửa két nước, Bơm nước, Van hằng nhiệt, Quạt két nước, Gioăng quy lát, Radiator!, Radiator replacement, Radiator repair, Water pump, Thermostat!, Thermostat replacement, Head gasket, ラジエーター!, ラジエーター修理, ウォーターポンプ!, サーモスタット!',
}

/** Other things whose names begin like those of a part. */
const others =
  'Bơm nước rửa, Bơm nước gạt mưa, Bơm nước xịt, Két nước rửa, Máy phát nhạc, Máy phát wifi, Củ phát wifi'

/** The parts that were surely repaired, by what their owner calls the work. A check repairs nothing. */
export const repairedBy = namesOf<RepairedPart>([
  ...others.split(', ').map((name): [string, null] => [name, null]),
  ...(['charging', 'cooling'] as const).flatMap(part =>
    repairs[part].split(', ').map((name): [string, RepairedPart] => [name, part]),
  ),
])
