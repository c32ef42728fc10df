import dayjs from 'dayjs'
import {timelineKey} from '@/api/timeline'
import type {Translate} from '@/i18n'
import {dayTitle, displayDate} from '@/region/day'
import type {JournalEntry} from './useJournalFeed'

type DayHeading = {key: string; label: string; dateLabel: string}
type JournalRow = DayHeading | {key: string; entry: JournalEntry}

/** Puts the name of its day above the first entry of each. */
export function buildJournalRows(items: readonly JournalEntry[], t: Translate): JournalRow[] {
  const rows: JournalRow[] = []
  let last = ''
  for (const entry of items) {
    const key = dayjs(entry.date).format('YYYY-MM-DD')
    if (key !== last) {
      rows.push({key: `h-${key}`, label: dayTitle(key, t), dateLabel: displayDate(key) ?? ''})
      last = key
    }
    rows.push({key: entryKey(entry), entry})
  }
  return rows
}

const entryKey = ({type, raw}: JournalEntry): string =>
  type === 'logged' ? timelineKey(raw) : `${type}-${raw.id}`
