import {amountMeant} from '@/components/form/amountMeant'
import {emptyField, type Field, figureOf, money, pricePerVolume} from '@/components/form/field'
import {parseDecimal, type RegionProfile} from '@/region'
import {enterAmounts} from './enterAmounts'
import {isTyped, type RefuelDraft} from './refuelDraft'

type Changed = Partial<RefuelDraft>

/** A field that was emptied, or holds a 0 that can't be or a mark alone, is filled by the form and not unseen by the server. */
export function fillEmptied(draft: RefuelDraft, region: RegionProfile): Changed {
  const filled = (field: Field) => (parseDecimal(field.text) > 0 ? field : emptyField)
  const [volume, price] = [filled(draft.volume), filled(draft.price)]
  const total = Number.isNaN(parseDecimal(draft.total.text)) ? emptyField : draft.total
  const isComplete = total.text && volume.text && price.text
  return isComplete ? {} : enterAmounts({...draft, total, volume, price}, {}, region)
}

const MEASURES = {total: money, price: pricePerVolume} as const

/** What the form is to show and to save, or nothing if the user wants to correct it first. */
export async function amountsToSave(
  draft: RefuelDraft,
  region: RegionProfile,
): Promise<Changed | undefined> {
  let changed: Changed = {}
  for (const name of ['total', 'price'] as const) {
    const field = draft[name]
    const figure = figureOf(field, MEASURES[name], region)
    // What is stored was settled when it was typed.
    if (!isTyped(field) || !figure || figure === field.stored) continue
    const typed = parseDecimal(field.text)
    const meant = await amountMeant(typed, region)
    if (meant === undefined) return undefined
    if (meant !== typed) {
      const entered = enterAmounts({...draft, ...changed}, {[name]: String(meant)}, region)
      changed = {...changed, ...entered}
    }
  }
  // The server would estimate a total that is missing: better where the user sees it.
  return {...changed, ...fillEmptied({...draft, ...changed, setAside: undefined}, region)}
}
