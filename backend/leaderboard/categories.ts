import {type Language, text} from '../http/language'

/** What people are ranked by, with the word behind each value. */
const tabs = {
  days: {
    icon: 'calendar-check',
    label: text('Ngày ghi chép', 'Days logged', '記録日数'),
    unit: text('ngày', 'days', '日'),
  },
  km: {
    icon: 'road',
    label: text('Quãng đường', 'Distance', '走行距離'),
    // Kilometres or miles, as the account that asks has it.
    unit: undefined,
  },
  score: {
    icon: 'tachometer-alt',
    label: text('Điểm lái xe', 'Driving score', '運転スコア'),
    unit: text('điểm', 'points', '点'),
  },
}

const periods = {
  total: text('Tổng cộng', 'All time', '全期間'),
  month: text('Tháng này', 'This month', '今月'),
}

export type Measure = keyof typeof tabs
export type Category = {key: string; tab: Measure; period: keyof typeof periods}

const categories: readonly Category[] = [
  {key: 'total_days', tab: 'days', period: 'total'},
  {key: 'month_days', tab: 'days', period: 'month'},
  {key: 'total_km', tab: 'km', period: 'total'},
  {key: 'month_km', tab: 'km', period: 'month'},
  {key: 'month_score', tab: 'score', period: 'month'},
]

/** The first category for an unknown name, since old links may name one that is gone. */
export const categoryNamed = (key?: string | null) =>
  categories.find(category => category.key === key) ?? (categories[0] as Category)

export function categoryList(language: Language) {
  const all = categories.map(({key, tab, period}) => ({
    key,
    tab,
    icon: tabs[tab].icon,
    label: tabs[tab].label[language],
    period_label: periods[period][language],
  }))
  return {
    tabs: all.filter(({tab}, index) => all.findIndex(one => one.tab === tab) === index),
    all,
  }
}

export const categoryMeta = (
  {tab, period}: Category,
  distanceUnit: string,
  language: Language,
) => ({
  icon: tabs[tab].icon,
  unit: tabs[tab].unit?.[language] ?? distanceUnit,
  label: tabs[tab].label[language],
  period: periods[period][language],
})
