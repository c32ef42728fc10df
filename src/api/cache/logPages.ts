import type {PageCounts} from './growingList'

type Entry = {ngay: string}

/** One page of a vehicle's log, whose newest entries come first. */
type LogPage<Row extends Entry> = {data: readonly Row[]; meta?: {last_page?: number}}

/** Answers that count their pages beside the rows, or are nothing but rows, are read like the others. */
export function pageFrom<Row, Meta extends PageCounts>(
  body: Row[] | ({data?: Row[]; meta?: Meta} & Meta),
): {data: Row[]; meta?: Meta} {
  if (Array.isArray(body)) return {data: body}
  const {data = [], meta, ...own} = body
  return {data, meta: meta ?? (own as unknown as Meta)}
}

/** Whether no entry of that day stands on a later page. */
export const reachesBackTo = (day: string, {data, meta}: LogPage<Entry>, page = 1): boolean =>
  page >= (meta?.last_page ?? 1) || (data.at(-1)?.ngay ?? '') < day

/** All entries from the newest one back to that day. */
export async function entriesBackTo<Row extends Entry>(
  day: string,
  load: (page: number) => Promise<LogPage<Row>>,
): Promise<Row[]> {
  const rows: Row[] = []
  for (let page = 1; ; page += 1) {
    const list = await load(page)
    rows.push(...list.data)
    if (reachesBackTo(day, list, page)) return rows
  }
}
