/*
 * Builds functions that put a vehicle's reminders and logged works into words for an outcome and a
 * language. The topics, concepts and names of a sentence become a test for rows, and the rows that
 * pass are narrowed and worded. Reminders come from reminders.data and works from services_done,
 * and figures are fetched by a path into that same outcome, so rows must stay the very objects
 * found there. Questions about what was done or paid on certain days go through the log by inLog
 * instead.
 */
import {folded} from '@/data/search'
import {sentences} from '@/data/sentences'
import {WORKSHOP} from '@/data/workshop'
import {phrase} from '@/recognition/phrases'
import {type Language, type Text, text} from '../http/language'
import {dayText} from '../http/wording'
import {itemKey, itemKeys} from '../maintenance/items'
import {doneIn} from '../maintenance/undone'
import {workDone} from '../services/types'
import {fuelOf, inLog, NO_WORKS, NOT_OF_THEN, recordAt, worksAt} from './during'
import {isJapanese, namesOfChore, type Spoken} from './lexicon'
import {figure, joined, listed, type Outcome, type Tell} from './quoted'
import {phrasesOf, type Sentence} from './sentence'

/*
 * Works and papers of a vehicle: when each is due, when it was last done and what that cost. People name them in
 * their own words, and so do their reminders and their log.
 */

const LICENCE = /bằng lái|licen[cs]e|免許/i

/** Whether a reminder or a logged work is one of those that a sentence names. */
function isNamedIn(sentence: Sentence): (row: {hang_muc: string; loai: string}) => boolean {
  const {topics} = sentence
  const keys = new Set(sentence.heard.flatMap(({item, concepts}) => item ?? concepts))
  const names = phrasesOf(sentence, 'chore').flatMap(namesOfChore).map(folded)
  // Japanese is written without spaces, so a substring has to do. Elsewhere the spaces added on
  // both sides demand whole words: "oil" is found in "oil filter" but not in "foil".
  const isIn = (name: string, one: string) =>
    isJapanese(name) ? one.includes(name) : ` ${one} `.includes(` ${name} `)
  // One hit is enough. Topics also catch rows whose wording the sentence doesn't share, such as an
  // insurance known by its loai. Without any topic, concept or name, nothing matches.
  return ({hang_muc, loai}) => {
    if (topics.has('licence') && LICENCE.test(hang_muc)) return true
    if (topics.has('insurance') && loai === 'bao_hiem') return true
    if (topics.has('papers') && ['giay_to', 'dang_kiem', 'bao_hiem', 'thue_xe'].includes(loai))
      return true
    const own = [hang_muc, ...Object.values(workDone({hang_muc, loai}))].map(folded)
    return (
      itemKeys(hang_muc).some(key => keys.has(key as Spoken)) ||
      names.some(name => own.some(one => isIn(name, one)))
    )
  }
}

/** "Bảo hiểm thân vỏ" is one of several insurances. */
function closest<Row>(
  rows: readonly Row[],
  nameOf: (row: Row) => string,
  sentence: Sentence,
): readonly Row[] {
  const names = phrasesOf(sentence, 'insurance').map(folded)
  // Equality after folding, not containment: with "Bảo hiểm" and "Bảo hiểm thân vỏ" in the rows
  // and the longer name said, the longer one stays. Without an exact match the rows come back as
  // they were, so a list that had rows is never emptied.
  const exact = rows.filter(row => names.some(name => folded(nameOf(row)) === name))
  return exact.length ? exact : rows
}

const OVERDUE = text('đã quá hạn', 'overdue', '期限切れ')
const DUE_NOW = text('đã đến hạn', 'due now', '実施時期')
const overdueBy = (km: string) => text(`đã quá ${km}`, `overdue by ${km}`, `${km}超過`)
const LEFT = text('còn', 'left:', 'あと')
const LAST_DONE = text('lần trước', 'last done', '前回')
const OFF = text('đang tắt nhắc', 'reminder is off', 'リマインダーはオフ')
const DUE = ['qua_han', 'toi_han', 'sap_toi']

/** One reminder: when it is due, and what is left until then. */
function dueText(outcome: Outcome, row: Outcome, language: Language, isAboutPast: boolean): string {
  const {reminder, eval: state} = row
  // indexOf compares by identity, so row has to be an element of reminders.data itself. A copy
  // would give -1 and a path that leads nowhere.
  const path = `reminders.data.${outcome.reminders.data.indexOf(row)}`
  // A remaining distance of 0 is falsy and yields no figure; date and status then have to tell
  // that the work is due.
  const left = state?.remaining_km ? figure(outcome, `${path}.eval.remaining_km`, 'distance') : null
  const about = state?.remaining_km_estimated || reminder.cho_xac_nhan ? '~' : ''
  // The minus goes because the wording tells the direction: an estimated "-200 km" becomes "~200
  // km", then "overdue by ~200 km".
  const km = left && about + left.replace(/^-/, '')
  const isPassed = state?.remaining_km < 0
  // Parts that don't apply are falsy and drop out in the filter. A known date takes the place of
  // "due now", and a passed distance that of the plain "overdue", so nothing is told twice.
  const details = [
    km && isPassed ? overdueBy(km)[language] : state?.status === 'qua_han' && OVERDUE[language],
    state?.predicted_due_date
      ? dayText(state.predicted_due_date)[language]
      : state?.status === 'toi_han' && DUE_NOW[language],
    km && !isPassed && `${LEFT[language]} ${km}`,
    !state?.status && OFF[language],
    isAboutPast &&
      reminder.last_done_date &&
      `${LAST_DONE[language]} ${dayText(reminder.last_done_date)[language]}`,
  ].filter(Boolean)
  const name = reminder.hang_muc_label ?? reminder.hang_muc
  return details.length ? `${name} (${details.join(', ')})` : name
}

/**
 * Works on the text of the day: "2025-02-01" gives "2026-02-01". "2024-02-29" gives "2025-02-29",
 * which is in no calendar but still serves as a bound, because days are compared as text.
 */
const nextYear = (day: string) => `${Number(day.slice(0, 4)) + 1}${day.slice(4)}`

/** Nobody can say when a distance was reached, or without a known pace will be, only whether it was. */
const dayOf = ({eval: state}: Outcome): string =>
  state.predicted_due_date ?? (['qua_han', 'toi_han'].includes(state.status) ? '' : 'never')

const remindersOf = (outcome: Outcome): readonly Outcome[] => outcome.reminders?.data ?? []
const DUE_LABEL = text('Hạn', 'Due', '期限')

/** When the works are due that a sentence names. */
export const whenDue =
  (sentence: Sentence): Tell =>
  (outcome, language) => {
    const isMeant = isNamedIn(sentence)
    const rows = remindersOf(outcome).filter(({reminder}) => isMeant(reminder))
    const isAboutPast = ['last', 'yet'].some(topic => sentence.topics.has(topic as 'last'))
    const named = closest(rows, ({reminder}) => reminder.hang_muc, sentence)
    const items = named.map(row => dueText(outcome, row, language, isAboutPast))
    return items.length ? `${DUE_LABEL[language]}: ${joined(items, language)}` : null
  }

const LATER = text(
  'Các lời nhắc khác chưa đến hạn.',
  "The other reminders aren't due yet.",
  'その他のリマインダーはまだ先です。',
)

/** All that is due, or will be by the days that were said. */
export const allDue =
  (sentence: Sentence): Tell =>
  (outcome, language) => {
    const {days, topics} = sentence
    const isMeant = topics.has('papers') ? isNamedIn(sentence) : () => true
    // Rows without a status must go first, since dayOf reads the state without checking that it
    // exists. The filter also makes a new array, so the sort further down doesn't reorder the
    // outcome.
    const all = remindersOf(outcome).filter(
      ({eval: state, reminder}) => state?.status && isMeant(reminder),
    )
    const told = (rows: readonly Outcome[], label: Text, none: Text) =>
      listed(
        label,
        rows.map(row => dueText(outcome, row, language, false)),
        none,
        language,
      )
    const [span] = days
    if (span && span.ago !== 0) {
      // "Tháng 2 có gì đến hạn?" is asked of the next one.
      const [from, to] = [span.from, span.to].map(day => (span.ago > 0 ? nextYear(day) : day))
      // Days written year first compare correctly as text. A reminder without a day falls out on
      // either side: '' is below from, and 'never' is above to because letters come after digits.
      const then = all.filter(row => dayOf(row) >= String(from) && dayOf(row) <= String(to))
      return told(
        then,
        DUE_LABEL,
        text(
          'Lúc đó không có gì đến hạn.',
          'Nothing is due then.',
          'その頃に期限のものはありません。',
        ),
      )
    }
    // A span with ago 0 is limited by its end alone, so what is overdue belongs to it: for an end
    // of 2025-05-31, both '' and "2025-04-10" pass while 'never' doesn't.
    const due = all.filter(row => (span ? dayOf(row) <= span.to : DUE.includes(row.eval.status)))
    const none = text('Chưa có gì đến hạn.', 'Nothing is due yet.', '期限が近いものはありません。')
    const next = all.sort((one, other) => (dayOf(one) < dayOf(other) ? -1 : 1)).slice(0, 1)
    const isPart = due.length > 0 && due.length < all.length && !span
    return due.length || !next.length
      ? sentences(told(due, DUE_LABEL, none), isPart ? LATER[language] : undefined)
      : sentences(none[language], told(next, text('Sắp tới nhất', 'Next', '次'), none))
  }

/** The log of all works and bills, the newest first. */
const worksIn = (outcome: Outcome): readonly Outcome[] => outcome.services_done ?? []
/**
 * Made for filter on rows that are newest first: a row stays if no earlier one has its item key,
 * so of three oil changes the latest is left. In another order it would keep the wrong one.
 */
const isNewest = ({hang_muc}: Outcome, index: number, rows: readonly Outcome[]) =>
  rows.findIndex(row => itemKey(row.hang_muc) === itemKey(hang_muc)) === index

const AT = text('ở mốc', 'at', '走行距離')
const AT_ABOUT = text('ở mốc khoảng', 'at about', '走行距離 約')

function workText(outcome: Outcome, row: Outcome, language: Language, isSameVisit = false): string {
  const path = `services_done.${worksIn(outcome).indexOf(row)}`
  const cost = figure(outcome, `${path}.cost`, 'money')
  if (isSameVisit) return [row.hang_muc_label, cost].filter(Boolean).join(': ')
  const odometer = figure(outcome, `${path}.odometer`, 'distance')
  const at = (row.is_odometer_estimated ? AT_ABOUT : AT)[language]
  const when = `${row.hang_muc_label} ${dayText(row.ngay)[language]}`
  const where = [odometer && `${at} ${odometer}`, row.place].filter(Boolean).join(', ')
  return [where ? `${when} (${where})` : when, cost].filter(Boolean).join(': ')
}

const SHOWN = 5
/** What was done in the days that were said, or lately. */
export function worksDone({days: [span], topics}: Sentence): Tell {
  // With days said, other bills are told too unless the question is about service. Without days,
  // the list is kept to workshop kinds in any case.
  const isOfWorkshop = ({loai}: Outcome) => !topics.has('service') || WORKSHOP.includes(loai)
  const listed = (items: readonly string[], language: Language) => {
    const label = text('Đã làm', 'Done', '作業')[language]
    return items.length ? `${label}: ${joined(items, language)}` : null
  }
  if (span) {
    return inLog(
      span,
      (outcome, path, language) =>
        listed(
          worksAt(outcome, path, language, isOfWorkshop).map(({said}) => said),
          language,
        ) ?? (topics.has('service') ? NO_WORKS[language] : null),
    )
  }
  return (outcome, language) => {
    const done = worksIn(outcome).filter(({loai}) => WORKSHOP.includes(loai))
    return listed(
      done.slice(0, SHOWN).map(row => workText(outcome, row, language)),
      language,
    )
  }
}

export const NOT_IN_LOG = text(
  'Mình không thấy khoản này trong nhật ký của xe.',
  "I don't see that in the vehicle's log.",
  'それは車両の記録に見つかりません。',
)

/** What the named works cost in the days that were said, else the last time. */
export function costOfWorks(sentence: Sentence): Tell {
  const [span] = sentence.days
  const last: Tell = (outcome, language) =>
    lastDone(sentence)(outcome, language) ?? NOT_IN_LOG[language]
  if (!span || span.unit === 'some days' || sentence.topics.has('last')) return last
  return inLog(span, (outcome, path, language) => {
    const named = (recordAt(outcome, path).works ?? []).filter(isNamedIn(sentence))
    const meant = closest(named, ({hang_muc}: Outcome) => hang_muc, sentence)
    const isCounted = ['count', 'much'].some(topic => sentence.topics.has(topic as 'count'))
    const items = worksAt(outcome, path, language, work => meant.includes(work), isCounted)
    // When those days hold no match, the answer says so and adds the last time the work was done,
    // if there is one.
    return items.length
      ? joined(
          items.map(({said}) => said),
          language,
        )
      : sentences(NOT_IN_LOG[language], lastDone(sentence)(outcome, language) ?? undefined)
  })
}

const WITHOUT_THESE = text('Không tính các khoản đó', 'Without these', 'それらを除く')

/** What else was paid in the days that were said than for what is named. */
export function costsBeside(sentence: Sentence): Tell {
  const {days, topics} = sentence
  const [span, ...more] = days
  if (!span || more.length || span.unit === 'some days')
    return (_, language) => NOT_OF_THEN[language]
  const isOfWorkshop = topics.has('service')
  const isOfRepairs = topics.has('repair') && !topics.has('upkeep')
  const isNamed = isNamedIn(sentence)
  return inLog(span, (outcome, path, language) => {
    const isMeant = (work: Outcome) =>
      !isNamed(work as never) &&
      (!isOfWorkshop || WORKSHOP.includes(work.loai)) &&
      !(isOfRepairs && work.loai === 'bao_duong')
    // Fuel counts as something else that was paid, unless the question is confined to service or
    // fuel is itself set aside. path is a ready prefix here, so the key follows without a dot.
    const cost = !isOfWorkshop && !topics.has('fuel') && figure(outcome, `${path}fuel`, 'money')
    const works = worksAt(outcome, path, language, isMeant).map(({said}) => said)
    const rest = [...(cost ? [`${fuelOf(outcome)[language]}: ${cost}`] : []), ...works]
    return rest.length ? `${WITHOUT_THESE[language]} - ${joined(rest, language)}` : null
  })
}

const saysRepair = phrase('\\bsửa\\b')
const isOfRepair = ({text: asked, topics}: Sentence): boolean =>
  (topics.has('repair') || saysRepair.test(asked)) && !topics.has('upkeep')

/** All that was done on the last day at the workshop, or the last repairs where these are asked about. */
function lastVisit(outcome: Outcome, sentence: Sentence): readonly Outcome[] {
  const works = worksIn(outcome).filter(({loai}) => WORKSHOP.includes(loai))
  const repairs = isOfRepair(sentence) ? works.filter(({loai}) => loai === 'sua_chua') : []
  // Where repairs are asked about but none is logged, the other workshop works are used. The
  // newest row sets the day and place of the visit, so two garages on one day are two visits.
  const done = repairs.length ? repairs : works
  return done.filter(({ngay, place}) => ngay === done[0]?.ngay && place === done[0]?.place)
}

const LAST_TIME = text('Lần gần nhất', 'Last time', '前回')
const ONLY_CHECKED = text(
  'Nhật ký chỉ ghi kiểm tra, chưa ghi thay',
  'Only checks are logged, no replacement',
  '点検の記録のみで、交換の記録はありません',
)
export const asksOfChange = phrase('\\b(?:thay\\b|chang|replac)|交換|[替換]え')
const isCheck = ({hang_muc}: Outcome): boolean =>
  /kiểm tra|check|点検/i.test(hang_muc) && !asksOfChange.test(hang_muc.toLowerCase())

/** When the named works were last done, and what that cost; the last visit where none is named. */
export const lastDone =
  (sentence: Sentence, isOfAll = false): Tell =>
  (outcome, language) => {
    const named = isOfAll
      ? lastVisit(outcome, sentence)
      : worksIn(outcome).filter(isNamedIn(sentence))
    const done = named.filter(({hang_muc}) => doneIn(hang_muc))
    // Brake pads that were looked at weren't changed.
    const changed = asksOfChange.test(sentence.text) ? done.filter(row => !isCheck(row)) : done
    // If no row qualifies, the named ones are still told, under the label that only checks are
    // logged.
    const rows = changed.length ? changed : named
    // isNewest has to run after the checks are gone. With pads checked in May and replaced in
    // January, a question about replacing drops May first and finds January; the other way round,
    // May would hide it. A whole visit skips isNewest, and its day and place are told with the
    // first work alone.
    const items = closest(
      isOfAll ? rows : rows.filter(isNewest),
      ({hang_muc}) => hang_muc,
      sentence,
    ).map((row, index) => workText(outcome, row, language, isOfAll && index > 0))
    const label = changed.length ? LAST_TIME : ONLY_CHECKED
    return items.length ? `${label[language]} - ${joined(items, language)}` : null
  }
