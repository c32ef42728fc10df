import {statusOf} from '@/api/client/client'
import {sessionNumber} from '@/api/client/session'
import {rescueContactsApi} from '@/api/rescue'
import {oneByOne} from '@/platform/oneByOne'
import {json} from '@/platform/stores/shapes'
import {stored} from '@/platform/stores/stored'
import {type Contacts, isSameList, type Known, merged} from './contactList'

type RescueRecord = Known & {
  items: Contacts
  /** How many numbers the account may hold. */
  limit: number
}

export const DEFAULT_RESCUE_LIMIT = 4
const EMPTY: RescueRecord = {items: [], limit: DEFAULT_RESCUE_LIMIT}

const record = stored(
  'rescue_contacts_v1',
  json<RescueRecord>(({items}) => Array.isArray(items)),
)

export const loadLocalRescueContacts = (): Promise<RescueRecord> => record.getOr(EMPTY)
export const onRescueContacts = record.onChange

/** Works without a network; the account hears of it at the next sync. */
export const saveRescueContacts = (edit: (items: Contacts) => Contacts): Promise<void> =>
  record.change(held => ({...(held ?? EMPTY), items: edit(held?.items ?? [])}))

const next = oneByOne()

/** Whether phone and account know of each other's changes now. Never rejects. */
export const syncRescueContacts = (): Promise<boolean> =>
  next(sync).then(
    () => true,
    () => false,
  )

async function sync(): Promise<void> {
  const session = sessionNumber()
  const isOver = () => session !== sessionNumber()
  const adopt = (theirs: Answer, known?: Known) =>
    record.change(held => (isOver() ? held : withAccount(theirs, held ?? EMPTY, known)))

  const theirs = await rescueContactsApi.list()
  await adopt(theirs)
  const {items, adopted = [], asked = []} = await loadLocalRescueContacts()
  const isIn = (contacts: Contacts) => isSameList(contacts, adopted)
  // Nothing to send: this phone changed nothing, or the account has no room for what it added.
  if (isOver() || isIn(items) || isIn(asked)) return
  const answer = await rescueContactsApi.replaceAll(asked).catch(error => {
    // The server will never take this list: its own one holds.
    if (statusOf(error) === 422) return theirs
    throw error
  })
  await adopt(answer, {adopted: asked})
}

type Answer = Awaited<ReturnType<typeof rescueContactsApi.list>>

/** The account's list with what was changed here, also while the server was asked. */
function withAccount(theirs: Answer, held: RescueRecord, known: Known = held): RescueRecord {
  const limit = theirs.limit || held.limit
  const items = merged(held.items, theirs.contacts, known)
  return {items, limit, adopted: theirs.contacts, asked: items.slice(0, limit)}
}
