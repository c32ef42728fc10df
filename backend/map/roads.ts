import {DEMO_ROUTES} from '@/data/demoRoutes'
import {type Point, STREETS} from '@/platform/simulated/drive'

type Kind = 'minor' | 'major' | 'motorway'
type Road = {name: string; kind: Kind; kmh: number; points: readonly Point[]}

/** Between the streets of the simulated drives, so that more than one way leads anywhere. */
const shortcuts: [name: string, points: Point[]][] = [
  [
    'Hàm Nghi',
    [
      [10.7715, 106.6983],
      [10.7709, 106.7022],
      [10.7723, 106.7065],
    ],
  ],
  [
    'Nam Kỳ Khởi Nghĩa',
    [
      [10.7742, 106.7023],
      [10.7709, 106.7022],
      [10.7664, 106.7021],
    ],
  ],
  [
    'Lê Thánh Tôn',
    [
      [10.777, 106.7001],
      [10.77925, 106.70482],
      [10.7801, 106.7066],
    ],
  ],
  [
    'Hai Bà Trưng',
    [
      [10.7762, 106.707],
      [10.77925, 106.70482],
      [10.7836, 106.7017],
    ],
  ],
  [
    'Nguyễn Thái Học',
    [
      [10.76905, 106.69545],
      [10.7633, 106.6979],
    ],
  ],
  [
    'Hồ Hảo Hớn',
    [
      [10.7611, 106.6856],
      [10.7572, 106.6911],
    ],
  ],
]

/** Each drive of the app's demo mode as a road of the map. */
const demoRoads: Record<(typeof DEMO_ROUTES)[number]['key'], Omit<Road, 'points'>> = {
  'noi-do': {name: 'Tràng Thi', kind: 'major', kmh: 50},
  'cao-toc': {name: 'Giải Phóng', kind: 'motorway', kmh: 60},
  'noi-bai': {name: 'Võ Chí Công', kind: 'motorway', kmh: 80},
}

export const ROADS: readonly Road[] = [
  ...shortcuts.map(([name, points]): Road => ({name, kind: 'minor', kmh: 30, points})),
  ...STREETS.map(
    ({name, limitKmh, points}): Road => ({
      name,
      kind: limitKmh > 50 ? 'motorway' : 'major',
      kmh: limitKmh,
      points,
    }),
  ),
  ...DEMO_ROUTES.map(
    ({key, points}): Road => ({
      ...demoRoads[key],
      points: points.map(([lng, lat]): Point => [lat, lng]),
    }),
  ),
]
