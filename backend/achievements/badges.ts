import {type Language, type Text, text} from '../http/language'
import type {Deeds} from './deeds'

type Badge = {
  key: string
  tier: 1 | 2 | 3 | 4
  /** Which deed earns it, and how much of it. */
  deed: keyof Deeds
  goal: number
  icon: string
  title: Text
  isSecret?: boolean
}

const badges: readonly Badge[] = [
  {
    key: 'gps_trips_10',
    tier: 1,
    deed: 'gpsTrips',
    goal: 10,
    icon: 'route',
    title: text('Lên đường', 'On the road', '出発進行'),
  },
  {
    key: 'gps_distance_100',
    tier: 1,
    deed: 'gpsKm',
    goal: 100,
    icon: 'road',
    title: text('100 km đầu tiên', 'First 100 km', '最初の100 km'),
  },
  {
    key: 'obd_trips_10',
    tier: 1,
    deed: 'obdTrips',
    goal: 10,
    icon: 'microchip',
    title: text('Hiểu xe hơn', 'Good listener', '愛車の声'),
  },
  {
    key: 'repair_one',
    tier: 1,
    deed: 'codes',
    goal: 1,
    icon: 'wrench',
    title: text('Lần sửa đầu tiên', 'First repair', '初めての修理'),
  },
  {
    key: 'gps_trips_50',
    tier: 2,
    deed: 'gpsTrips',
    goal: 50,
    icon: 'map-marked-alt',
    title: text('Tay lái quen đường', 'Knows the way', '道を知る人'),
  },
  {
    key: 'gps_distance_1000',
    tier: 2,
    deed: 'gpsKm',
    goal: 1000,
    icon: 'compass',
    title: text('Nghìn cây số', 'A thousand km', '1,000 km走破'),
  },
  {
    key: 'obd_days_7',
    tier: 2,
    deed: 'obdDays',
    goal: 7,
    icon: 'plug',
    title: text('Một tuần kết nối', 'A week connected', '1週間の接続'),
  },
  {
    key: 'monthly_record',
    tier: 2,
    deed: 'months',
    goal: 12,
    icon: 'calendar-check',
    title: text('Ghi chép trọn năm', 'A year on record', '1年間の記録'),
  },
  {
    key: 'obd_days_30',
    tier: 3,
    deed: 'obdDays',
    goal: 30,
    icon: 'handshake',
    title: text('Bạn thân của xe', 'Close companion', '愛車の相棒'),
  },
  {
    key: 'repair_five',
    tier: 3,
    deed: 'codes',
    goal: 5,
    icon: 'tools',
    title: text('Thợ sửa lỗi', 'Trouble-shooter', '故障解決の名人'),
    isSecret: true,
  },
  {
    key: 'gps_trips_200',
    tier: 4,
    deed: 'gpsTrips',
    goal: 200,
    icon: 'globe-asia',
    title: text('Đi khắp nẻo', 'Everywhere', 'どこへでも'),
  },
  {
    key: 'gps_distance_5000',
    tier: 4,
    deed: 'gpsKm',
    goal: 5000,
    icon: 'mountain',
    title: text('Đường dài', 'Long hauler', '長距離ランナー'),
  },
  {
    key: 'obd_trips_100',
    tier: 4,
    deed: 'obdTrips',
    goal: 100,
    icon: 'tachometer-alt',
    title: text('Trăm chuyến', 'A hundred drives', '100回のドライブ'),
    isSecret: true,
  },
  {
    key: 'health_score',
    tier: 4,
    deed: 'health',
    goal: 90,
    icon: 'heartbeat',
    title: text('Xe khoẻ như mới', 'Good as new', '新車のような状態'),
  },
]

const tiers = {
  1: text('Khởi hành', 'Setting off', '出発'),
  2: text('Đều tay', 'In the rhythm', '習慣'),
  3: text('Bền bỉ', 'Staying power', '継続'),
  4: text('Đỉnh cao', 'Summit', '頂点'),
}

/** Always Vietnamese: the app knows these sentences and says them in its own language. */
const wording: Record<keyof Deeds, {desc(goal: string): string; unit: string}> = {
  months: {
    desc: goal => `Ghi chép ít nhất 1 lần/tháng trong ${goal} tháng liên tiếp`,
    unit: ' tháng',
  },
  gpsKm: {desc: goal => `Ghi ${goal} km hành trình bằng GPS`, unit: ' km'},
  gpsTrips: {desc: goal => `Hoàn thành ${goal} hành trình bằng GPS`, unit: ' hành trình'},
  obdTrips: {desc: goal => `Hoàn thành ${goal} chuyến với thiết bị OBD`, unit: ' chuyến'},
  // Without a unit: the app has no word for days and points, and would hide the whole progress.
  obdDays: {desc: goal => `Kết nối OBD trong ${goal} ngày khác nhau`, unit: ''},
  health: {desc: goal => `Xe đang ở mức sức khỏe xuất sắc (VHS ≥ ${goal} điểm)`, unit: ''},
  codes: {desc: goal => `Xử lý xong ${goal} lỗi chẩn đoán (DTC) qua OBD`, unit: ' lỗi'},
}

const levels = [
  {min: 0, color: 'slate', icon: 'seedling', name: text('Người mới', 'Newcomer', '新人')},
  {min: 2, color: 'sky', icon: 'car-side', name: text('Tay lái', 'Driver', 'ドライバー')},
  {min: 5, color: 'amber', icon: 'hand-holding-heart', name: text('Chăm xe', 'Carer', '世話役')},
  {min: 8, color: 'violet', icon: 'gem', name: text('Rành xe', 'Expert', '愛車家')},
  {min: 11, color: 'fuchsia', icon: 'medal', name: text('Cao thủ', 'Master', '達人')},
  {min: 14, color: 'rose', icon: 'crown', name: text('Huyền thoại', 'Legend', '伝説')},
]

const grouped = (count: number) => String(count).replace(/\B(?=(\d{3})+$)/g, '.')

/** The badges that these deeds earn. */
export const earnedBadges = (deeds: Deeds) => badges.filter(({deed, goal}) => deeds[deed] >= goal)

export const badgeTitle = (key: string, language: Language) =>
  badges.find(badge => badge.key === key)?.title[language] ?? ''

/** All badges and levels as the app shows them. */
export function achievementsOf(deeds: Deeds, language: Language) {
  const earned = earnedBadges(deeds)
  const reached = levels.filter(({min}) => min <= earned.length).length
  const [level = levels[0], next] = levels.slice(reached - 1)
  return {
    badges: badges.map(badge => {
      const {key, tier, deed, goal, icon, title, isSecret = false} = badge
      const {desc, unit} = wording[deed]
      const isEarned = earned.includes(badge)
      const progress = `${grouped(Math.floor(deeds[deed]))}/${grouped(goal)}${unit}`
      return {
        key,
        tier,
        earned: isEarned,
        hidden: isSecret,
        icon,
        title: title[language],
        desc: desc(grouped(goal)),
        ...(!isEarned && {progress}),
      }
    }),
    earned: earned.length,
    total: badges.length,
    tiers: Object.fromEntries(Object.entries(tiers).map(([tier, name]) => [tier, name[language]])),
    level: level && {
      level: reached,
      name: level.name[language],
      color: level.color,
      icon: level.icon,
      is_max: !next,
      span_from: level.min,
      span_to: next?.min ?? level.min,
      to_next: next ? next.min - earned.length : 0,
      next_name: next?.name[language],
    },
    levels: levels.map(({min, icon, name}, index) => ({
      n: index + 1,
      name: name[language],
      icon,
      min,
      reached: index < reached,
      current: index === reached - 1,
    })),
  }
}
