import {integer} from './schema'

export const page = () => integer({minimum: 1, maximum: 100_000, default: 1})

/** `meta` as the answer carries it, and which rows belong to the page. */
export function pageMeta(page: number | null | undefined, total: number, size = 20) {
  const current_page = page ?? 1
  const meta = {current_page, last_page: Math.max(1, Math.ceil(total / size))}
  return {meta, size, offset: (current_page - 1) * size}
}
