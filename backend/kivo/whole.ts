import {leadsOn} from '@/recognition/leadsOn'
import {phrase} from '@/recognition/phrases'
import {TAKES_BACK} from '@/recognition/takesBack'
import {isAsked, ONE_BEFORE, ofOthers, ofThen, thingsOf, topicSet} from './leaning'
import {asksOf, NAMED} from './questions'
import type {Sentence, Topic} from './sentence'

/*
 * A question that says what is asked, of what, and of which time needs nothing of what was spoken of before. What it
 * leaves open, the sentences before it fill in.
 */

/** They may be asked of anything that was spoken of: "is it serious?", "a full tank?", "sửa hết bao nhiêu?" */
const OF_ANYTHING = topicSet(
  `trouble danger health beyond if why service repair drive trip fullTank sum volume way station`,
)
const ASKS = topicSet(
  `money price much count litres when last next ever total left need most least monthly average whichMonth trouble
   danger health due where yet runOut volts heat`,
)
/** Named alone, they are asked about too: "trouble codes?" */
const ASKS_ITSELF = topicSet(
  'codes consumption readiness speed revs weather charger tank due eachKm score odometer distance',
)
/** An odometer is read now, unless another time is named. */
const TIMES: readonly Topic[] = ['ever', 'last', 'next', 'monthly', 'whichMonth', 'odometer']
const WORKS = NAMED.split('|') as Topic[]
const saysNow = phrase(
  '\\b(?:now|current|currently|at the moment|hiện (?:tại|giờ|nay)|bây giờ)\\b|今の|現在',
)
/** These tell of the past, so that they are asked of some time or entry. */
const OF_THE_PAST: ReadonlySet<string> = new Set([
  'expense.summary',
  'maintenance.expenseSummary',
  'vehicle.getLifetimeCost',
  'vehicle.getDaySummary',
  'vehicle.getCurrentODO',
])

const wasThen = phrase('\\b(?:did|was|were|had)\\b|だった|でした')
const runsOut = phrase('\\brun(?:s|ning)? out\\b|なくな')
/** "Is this code bad?" */
const isOfToldCode = phrase('\\b(?:this|these) (?:code|fault|error)|\\b(?:mã|lỗi) này\\b|この|これ')

/** "The price of petrol today" speaks of no time of which more may be asked. */
export function isOfPast(said: Sentence, today: string): boolean {
  const asks = asksOf(said, today)
  return !!asks && !('vi' in asks) && asks.every(({tool}) => OF_THE_PAST.has(tool))
}

export function saysAll(said: Sentence, today: string): boolean {
  const {text, topics, heard, days} = said
  if (!isAsked(said) || said.code) return false
  if ([leadsOn, ONE_BEFORE, ofThen, ofOthers].some(one => one.test(text))) return false
  if (said.act === 'remark' && TAKES_BACK.test(text)) return false
  const asks = asksOf(said, today)
  if (!asks || 'vi' in asks) return false
  const has = (...some: Topic[]) => some.some(topic => topics.has(topic))
  const saysTime = days.length > 0 || saysNow.test(text) || has(...TIMES)
  if (isOfPast(said, today) ? !saysTime : wasThen.test(text)) return false
  // Insurance runs out too.
  if (has('runOut') && runsOut.test(text) && !has('fuel', 'refuel', 'tank', ...WORKS)) return false
  if (has('codes') && isOfToldCode.test(text)) return false
  const things = thingsOf(said)
  // Examples speak of it in other words: "how's she doing?"
  const isOfVehicle =
    // "Wrong car" asks nothing.
    (said.act === 'question' || has('how')) &&
    (heard.some(({concepts}) => concepts.includes('vehicle')) ||
      (has('vehicle') && !said.namesVehicle))
  const isOfCosts = (has('money') || text.includes('いくら')) && saysTime
  const isOfStations = has('station') && has('where', 'price', 'count')
  const isOfWorks = has('service') && (saysTime || has('upkeep'))
  const isOfAll = has('need') && has('what')
  const namesThing = isOfAll || things.some(topic => !OF_ANYTHING.has(topic))
  const asksOfIt = [...topics].some(topic => ASKS.has(topic) || ASKS_ITSELF.has(topic))
  const asksHow = isOfVehicle && has('how')
  // "去年は何を直してもらった"
  const asksWhat = isOfWorks && has('what')
  return (
    (namesThing || isOfVehicle || isOfCosts || isOfWorks || isOfStations) &&
    (asksOfIt || asksHow || asksWhat)
  )
}
