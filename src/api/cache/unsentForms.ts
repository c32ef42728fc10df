import {createContext} from 'react'
import {UNSENT_KEPT_MS} from '@/data/durations'
import {inTime} from '@/platform/inTime'
import {json} from '@/platform/stores/shapes'
import {stored} from '@/platform/stores/stored'
import type {RegionProfile} from '@/region'
import {recordsOwner} from '../client/session'
import {arrivalUnder, makeIdempotencyKey} from './additionKeys'

const MOST = 20

/** Without an answer until then, it stays open whether a form's record is stored. */
const WAIT_MS = 2000

/** All that a form holds, with the units in which it is written and the country that was chosen in it. */
type Held = {draft?: object; region?: RegionProfile; country?: string}

/** What a screen was opened for, beside the vehicle, such as a task that is due. */
type Place = {screen: string; askedFor: string}

type Sent = {
  key: string
  /** Without a photo, which the form has no longer when it comes back: that mustn't delete a stored one. */
  fields: object
  /** It never left the phone, or the server has said that it isn't there. */
  isMissing?: boolean
}

/** The form of a new record whose saving was tried. It is kept until the record is known to be stored. */
export type UnsentForm = Held &
  Place & {
    id: string
    account?: number
    /** When it was begun, however often it was tried since: the server forgets what it was sent. */
    at: number
    vehicleId: number | null
    /** Its file may be gone by the time the form is opened again. */
    lacksPhoto: boolean
    /** What went out as the form now stands, and had no answer yet. */
    sent?: Sent
  }

const onPhone = stored(
  'unsent_forms_v1',
  json<UnsentForm[]>(all => all.every(({draft}) => draft)),
)

const isCurrent = ({account, at}: UnsentForm): boolean =>
  account === recordsOwner()?.account && Date.now() - at < UNSENT_KEPT_MS

const keptForms = async () => (await onPhone.getOr<UnsentForm[]>([])).filter(isCurrent)

/** The form with what the server says of its record by now, if it answers; undefined once that is stored. */
export async function stillUnsent(form: UnsentForm): Promise<UnsentForm | undefined> {
  const {sent} = form
  if (!sent) return form
  const arrival = await inTime(arrivalUnder(sent.key), WAIT_MS).catch(() => undefined)
  if (arrival) return undefined
  return {...form, sent: {...sent, isMissing: arrival === null || sent.isMissing}}
}

export const unsentForms = async (): Promise<UnsentForm[]> =>
  (await Promise.all((await keptForms()).map(stillUnsent))).filter(form => form !== undefined)

/** Whether the record of a form may be there, as far as the phone knows. */
export const mayBeStored = (form: UnsentForm | undefined): boolean =>
  !!form?.sent && !form.sent.isMissing

/** The forms on screen. No second one goes on with the same. */
export const openForms = new Set<string>()

/** The newest one that a screen goes on with when it opens for this, else one that waits for another vehicle. */
export async function unsentFormOf({screen, askedFor}: Place, vehicleId: number | null) {
  const forms = (await keptForms())
    .filter(form => form.screen === screen && !openForms.has(form.id))
    .filter(form => ['{}', form.askedFor].includes(askedFor))
  return forms.filter(form => form.vehicleId === vehicleId).at(-1) ?? forms.at(-1)
}

/** Another record goes out under that key, which can't tell any more whether a form's own has arrived. */
export async function sentOtherwise(key: string): Promise<void> {
  const without = (form: UnsentForm) => (form.sent?.key === key ? {...form, sent: undefined} : form)
  await onPhone.change(all => all?.map(without) ?? null).catch(() => {})
}

/** A form on screen, which goes on with what was left `before`. */
export function formOn(place: Place, before?: UnsentForm) {
  const id = before?.id ?? makeIdempotencyKey()
  const at = before?.at ?? Date.now()
  const owner = recordsOwner()
  let held: Held = {}
  let isOver = false

  async function replaceBy(forms: UnsentForm[]): Promise<void> {
    // Nothing is written for a user who has logged out meanwhile.
    if (!owner || owner !== recordsOwner()) return
    const edit = (all: UnsentForm[] | null) => {
      const others = (all ?? []).filter(form => form.id !== id && isCurrent(form))
      const left = [...others, ...forms].slice(-MOST)
      return left.length ? left : null
    }
    await onPhone.change(edit).catch(() => {})
  }

  return {
    id,
    before,
    hold(part: Held): void {
      held = {...held, ...part}
    },
    async keep(vehicleId: number | null, sent?: Sent): Promise<void> {
      // Its user may have closed it before it was sent.
      if (!held.draft || isOver) return
      const draft = withoutPhotos(held.draft)
      const lacksPhoto = Object.values(held.draft).some(isPhoto)
      const kept = sent && {...sent, fields: withoutPhotos(sent.fields)}
      const form = {id, account: owner?.account, at, vehicleId, lacksPhoto, sent: kept}
      await replaceBy([{...held, ...place, ...form, draft}])
    },
    /** It is saved, or its user has given it up. */
    drop(): void {
      isOver = true
      replaceBy([])
    },
  }
}

const isPhoto = (value: unknown): boolean => !!value && typeof value === 'object' && 'uri' in value

const withoutPhotos = (values: object): object =>
  Object.fromEntries(Object.entries(values).filter(([, value]) => !isPhoto(value)))

type FormOnScreen = ReturnType<typeof formOn> & {
  /** The one that was chosen before the form began anew. */
  vehicleId?: number
  /** What was left, and turned out to be stored. */
  saved?: UnsentForm
  /** What was left for another vehicle. */
  elsewhere?: UnsentForm
  /** Has the form go on with what was left for the vehicle that it is for; undefined once something was typed. */
  bringBack(vehicleId: number | null | undefined): void
  beginAnew(): void
}

/** Only around the forms of new records. */
export const UnsentFormContext = createContext<FormOnScreen | undefined>(undefined)
