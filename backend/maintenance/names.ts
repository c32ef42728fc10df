import {folded} from '@/data/search'

/** What parts one work from the next: "Rửa xe + thay nhớt". Without marks, "vá lốp" is no "và". */
const BETWEEN = /\s*[+&,;:/・、]\s*| - | (?:va(?! (?:lop|vo|xe)\b)|and) | (?=thay )/
/** What people put before the thing that they mean. */
const LEADING =
  /^(?:\d+|thay|di|dong|nop|mua|lam|phi|le phi|tien|gia han|(?:changed?|replaced?|renew(?:ed)?)(?: the)?|new) (?=.)/

/** After a thing, other work on it than to replace it, or a part that is called after it. */
const OTHER_WORK =
  /^ (?:levels? )?(?:check|inspect|test|top up|topped|refill|clean|leak|pump|hose|sensor|tank|点検)/

/** The works that a typed name lists, each reduced to the words that tell it from others. */
function worksIn(typed: string): string[] {
  const parts = folded(typed.replace(/[().]/g, ' ')).split(BETWEEN)
  return parts.flatMap(part => {
    let work = folded(part.replace(/-/g, ' ')).replace(/交換(?= |$)| (?:change|replace)d$/, '')
    while (LEADING.test(work)) work = work.replace(LEADING, '')
    return work || []
  })
}

/**
 * Tells what a typed name means by the names that things go by. More may follow those, such as a brand,
 * unless they end in "!": "Thay bình" is a battery, but "Thay bình xăng" a fuel tank. The longest one
 * decides, so that names for nothing we know keep their words from the others.
 */
export function namesOf<Thing>(names: (readonly [name: string, thing: Thing | null])[]) {
  const known = new Map<string, {thing: Thing | null; isWhole: boolean}>()
  for (const [name, thing] of names) {
    const isWhole = name.endsWith('!')
    const [work = ''] = worksIn(name.replace('!', ''))
    known.set(work, {thing, isWhole})
  }
  function meantBy(work: string) {
    for (let end = work.length; end > 0; end = work.lastIndexOf(' ', end - 1)) {
      const found = known.get(work.slice(0, end))
      if (!found) continue
      if (end === work.length) return found.thing
      if (!found.isWhole) return OTHER_WORK.test(work.slice(end)) ? null : found.thing
    }
    return null
  }
  return (typed: string) => [...new Set(worksIn(typed).flatMap(work => meantBy(work) ?? []))]
}
