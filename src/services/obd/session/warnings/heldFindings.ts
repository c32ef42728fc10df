import {type DiagnosticRule, DOUBTS, LOW_IDLE} from '@/data/diagnosticRules'
import {MINUTE_MS} from '@/data/durations'
import {
  type Finding,
  findingOf,
  isEligible,
  type Judging,
  type RuleSignals,
  showsNow,
  withoutMilder,
} from '@/data/findings'
import {LONGEST_SILENCE_MS} from '../record/coolantCourse'

/** Long enough to be read. */
const HOLD_MS = 20_000
/** What hasn't shown for so long may be over, such as the heat of a car that is parked. */
const FORGOTTEN_AFTER_MS = 15 * MINUTE_MS

/** From the first sign of a fault until the car has shown that it is over. */
type Spell = {
  /** For how long it has shown, and for how long since then the car has shown that it is over. */
  shownMs: number
  soundMs: number
  /** What the last reading that told anything has shown, and when. Null after a time in which the car couldn't. */
  last: {shows: boolean; at: number} | null
  shownAt: number
  hasLasted: boolean
}

/** Follows the spell of each fault: it is told of once it has lasted, and until it is over. */
export function createHeldFindings() {
  let seen: readonly string[] = []
  const spells = new Map<string, Spell>()
  /** The doubts that could be judged before. Low revs are passed through at each start. */
  const judged = new Set<Judging>([LOW_IDLE])

  function hasLasted(rule: Judging, signals: RuleSignals, now: number, isOld = false): boolean {
    const shows = showsNow(rule, signals)
    const spell = spells.get(rule.id) ?? (shows === true ? begin(rule.id, now) : null)
    if (!spell) return false
    if (shows === 'paused') spell.last = null
    else if (shows !== null) count(spell, shows, now)

    if (isOld || spell.shownMs >= (rule.lasts_seconds ?? 0) * 1000) spell.hasLasted = true
    const endsAfter = (rule.ends_after_seconds ?? 0) * 1000
    const isOver =
      shows === false &&
      spell.soundMs >= (spell.hasLasted ? Math.max(HOLD_MS, endsAfter) : endsAfter)
    if (isOver || now - spell.shownAt >= FORGOTTEN_AFTER_MS) spells.delete(rule.id)
    return spell.hasLasted && spells.has(rule.id)
  }

  /** What shows at the first look may have been so for long. */
  function isDoubtful(doubt: Judging, signals: RuleSignals, now: number): boolean {
    const isFirstLook = !judged.has(doubt) && isEligible(doubt, signals)
    if (isFirstLook) judged.add(doubt)
    return hasLasted(doubt, signals, now, isFirstLook)
  }

  function begin(id: string, now: number): Spell {
    const spell = {shownMs: 0, soundMs: 0, last: null, shownAt: now, hasLasted: false}
    spells.set(id, spell)
    return spell
  }

  function count(spell: Spell, shows: boolean, now: number): void {
    const {last} = spell
    const sinceLast = last?.shows === shows ? now - last.at : 0
    const counted = sinceLast <= LONGEST_SILENCE_MS ? sinceLast : 0
    if (shows) {
      spell.shownMs += counted
      spell.soundMs = 0
      spell.shownAt = now
    } else spell.soundMs += counted
    spell.last = {shows, at: now}
  }

  return {
    /** Takes a reading. `now` is told by a clock that nobody sets. */
    take(
      rules: readonly DiagnosticRule[],
      signals: RuleSignals,
      now: number,
      /** What stands on the screen, whether it is to be believed or not. */
      shown = signals,
    ) {
      const lasting = rules.filter(rule => hasLasted(rule, signals, now))
      const doubts = DOUBTS.filter(doubt => isDoubtful(doubt, shown, now))
      const told = withoutMilder(
        lasting.map(({id}) => id),
        rules,
      )
      if (told.some(id => !seen.includes(id))) seen = [...new Set([...seen, ...told])]
      const findings: Finding[] = lasting.filter(({id}) => told.includes(id)).map(findingOf)
      return {findings, seen, lasting: [...lasting, ...doubts].map(({id}) => id)}
    },
    /** The rules that found something in this session, first found first. */
    seen: () => seen,
  }
}
