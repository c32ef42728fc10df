import dayjs from 'dayjs'
import {timelineKey} from '@/api/timeline'
import type {JournalEntry} from './useJournalFeed'

type DayHeading = {key: string; day: string}
type JournalRow = DayHeading | {key: string; entry: JournalEntry}

/** Puts its day above the first entry of each. */
export function buildJournalRows(items: readonly JournalEntry[]): JournalRow[] {
  const rows: JournalRow[] = []
  let last = ''
  for (const entry of items) {
    const day = dayjs(entry.date).format('YYYY-MM-DD')
    if (day !== last) rows.push({key: `h-${day}`, day})
    last = day
    rows.push({key: entryKey(entry), entry})
  }
  return rows
}

const entryKey = ({type, raw}: JournalEntry): string =>
  type === 'logged' ? timelineKey(raw) : `${type}-${raw.id}`
