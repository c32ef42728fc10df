import dayjs from 'dayjs'
import 'dayjs/locale/en'
import 'dayjs/locale/ja'
import 'dayjs/locale/vi'
import updateLocale from 'dayjs/plugin/updateLocale'

dayjs.extend(updateLocale)
dayjs.updateLocale('vi', {
  weekdays: ['Chủ nhật', 'Thứ hai', 'Thứ ba', 'Thứ tư', 'Thứ năm', 'Thứ sáu', 'Thứ bảy'],
})

dayjs.updateLocale('ja', {relativeTime: {...dayjs.Ls.ja?.relativeTime, M: '1か月', MM: '%dか月'}})

export function setDateLanguage(language: string): void {
  dayjs.locale(language)
}
