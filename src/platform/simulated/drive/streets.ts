export type Point = readonly [latitude: number, longitude: number]

type Street = {
  name: string
  limitKmh: number
  /** The usual speed on this street. */
  drivenKmh: number
  /** The wait at the traffic light where the street ends. */
  lightSeconds: number
  points: readonly Point[]
}

/**
 * A round through the middle of Ho Chi Minh City: each street begins where the last one ends, and the
 * last one ends where the first begins. The geometry only resembles the real one.
 */
export const STREETS: readonly Street[] = [
  {
    name: 'Trần Hưng Đạo',
    limitKmh: 50,
    drivenKmh: 44,
    lightSeconds: 14,
    points: [
      [10.7715, 106.6983],
      [10.76905, 106.69545],
      [10.7656, 106.6908],
      [10.7611, 106.6856],
      [10.7577, 106.6832],
    ],
  },
  {
    name: 'Nguyễn Văn Cừ',
    limitKmh: 50,
    drivenKmh: 36,
    lightSeconds: 22,
    points: [
      [10.7577, 106.6832],
      [10.7556, 106.6843],
      [10.7543, 106.6852],
    ],
  },
  {
    name: 'Võ Văn Kiệt',
    limitKmh: 60,
    drivenKmh: 58,
    lightSeconds: 8,
    points: [
      [10.7543, 106.6852],
      [10.7549, 106.6876],
      [10.7572, 106.6911],
      [10.7602, 106.6942],
      [10.7633, 106.6979],
      [10.7664, 106.7021],
      [10.7693, 106.7056],
    ],
  },
  {
    name: 'Tôn Đức Thắng',
    limitKmh: 50,
    // Above the limit, so that the app has something to warn of.
    drivenKmh: 59,
    lightSeconds: 17,
    points: [
      [10.7693, 106.7056],
      [10.7723, 106.7065],
      [10.7762, 106.707],
      [10.7801, 106.7066],
      [10.7829, 106.7052],
    ],
  },
  {
    name: 'Nguyễn Bỉnh Khiêm',
    limitKmh: 50,
    drivenKmh: 38,
    lightSeconds: 11,
    points: [
      [10.7829, 106.7052],
      [10.7866, 106.705],
    ],
  },
  {
    name: 'Lê Duẩn',
    limitKmh: 50,
    drivenKmh: 46,
    lightSeconds: 26,
    points: [
      [10.7866, 106.705],
      [10.7836, 106.7017],
      [10.7796, 106.6976],
    ],
  },
  {
    name: 'Nam Kỳ Khởi Nghĩa',
    limitKmh: 40,
    drivenKmh: 35,
    lightSeconds: 9,
    points: [
      [10.7796, 106.6976],
      [10.777, 106.7001],
      [10.7742, 106.7023],
    ],
  },
  {
    name: 'Lê Lợi',
    limitKmh: 40,
    drivenKmh: 32,
    lightSeconds: 20,
    points: [
      [10.7742, 106.7023],
      [10.7731, 106.7006],
      [10.7715, 106.6983],
    ],
  },
]
