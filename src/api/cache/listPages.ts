/** Where a page stands among the others. */
export type PageCounts = {current_page?: number; last_page?: number}

/** A page as the server sends it: the counts stand in its `meta` or beside the rows, or there are none. */
export type PageAnswer<Row, Meta = unknown> =
  Row[] | ({data?: Row[]; meta?: Meta; next_page_url?: string | null} & PageCounts)

/** So many rows may have more behind them, in lists that name their next page instead of counting pages. */
const FULL_PAGE = 15

/** The server's answer, whichever shape it has, as one page. */
export function pageFrom<Row, Meta>(
  answer: PageAnswer<Row, Meta>,
): {data: Row[]; meta?: Meta; hasMore: boolean} {
  if (Array.isArray(answer)) return {data: answer, hasMore: false}
  const {data: rows, meta, next_page_url, ...counts} = answer
  const data = rows ?? []
  const {current_page = 1, last_page = 1}: PageCounts = meta ?? counts
  const hasMore =
    next_page_url === undefined
      ? current_page < last_page
      : !!next_page_url || data.length >= FULL_PAGE
  return {data, meta: meta ?? (counts as Meta), hasMore}
}

/** Each row once. A record that was added between two loads pushes another one onto the next page too. */
export function eachOnce<Row>(rows: readonly Row[], idOf: (row: Row) => number | string): Row[] {
  const seen = new Set<number | string>()
  return rows.filter(row => !seen.has(idOf(row)) && seen.add(idOf(row)))
}

/** The list with a new record at its end, also where it held that one already. */
export const withNew = <Row extends {id: number}>(rows: readonly Row[], added: Row): Row[] => [
  ...rows.filter(({id}) => id !== added.id),
  added,
]
