import {DAY_MS} from '@/data/durations'
import {wrongField} from './refusal'

/** Refuses days after tomorrow in UTC: where the user is, tomorrow may have begun. */
export function refuseLateDay(day: string | null | undefined, field: string, now: Date) {
  const tomorrow = new Date(now.getTime() + DAY_MS).toISOString().slice(0, 10)
  if (day && day > tomorrow) {
    throw wrongField(field, {
      vi: 'Ngày này chưa tới.',
      en: 'This date is in the future.',
      ja: '未来の日付です。',
    })
  }
}
