import type {Language} from '../http/language'
import {dayText} from '../http/wording'
import {type DueItem, itemKeys, type ReminderType} from '../maintenance/items'
import type {ServiceRow} from '../services/queries'

type Logged = Pick<ServiceRow, 'ngay' | 'odometer'>
type Garage = {
  /** The work that comes round again for the vehicle. */
  work: DueItem[]
  /** Whether we know which papers the law asks for there. */
  hasLegal: boolean
  /** Items that have a reminder. */
  tracked: string[]
  /** The last time that something was done. */
  lastOf: (item: string) => Logged | undefined
}

/**
 * The work that comes round again and that nothing reminds of yet. Papers come first: behind all that a car
 * needs, nobody would find them.
 */
export function suggestedReminders(garage: Garage, language: Language) {
  const {work, hasLegal, tracked, lastOf} = garage
  const known = new Set(tracked.flatMap(itemKeys))
  return work
    .filter(item => !known.has(item.key) && (isWork(item.loai) || hasLegal))
    .sort((one, other) => Number(isWork(one.loai)) - Number(isWork(other.loai)))
    .map(({key, name, loai, interval_km, interval_thang}) => {
      const last = lastOf(key)
      return {
        hang_muc: name[language],
        hang_muc_label: name[language],
        loai,
        // Papers say on which day they end.
        che_do: isWork(loai) ? 'chu_ky' : 'ngay_co_dinh',
        interval_km,
        interval_thang,
        last_done_odo: last?.odometer ?? null,
        last_done_date: last?.ngay ?? null,
        ...(last && {anchor: lastDone(dayText(last.ngay)[language])[language]}),
      }
    })
}

const isWork = (type: ReminderType) => type === 'bao_duong'

const lastDone = (date: string) => ({
  vi: `Lần gần nhất: ${date}`,
  en: `Last done on ${date}`,
  ja: `前回の実施日: ${date}`,
})
