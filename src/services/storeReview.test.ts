import {DAY_MS} from '@/data/durations'
import {useAppAlertStore} from '@/platform/dialogs/alert'
import {pause} from '@/platform/pause'
import {simulatedPhone} from '@/platform/simulated/phone'
import {kv} from '@/platform/stores'
import {maybeOfferStoreReview} from './storeReview'

const {operations} = simulatedPhone

const alert = useAppAlertStore.getState
const settle = () => pause(0)

async function offers(): Promise<boolean> {
  alert().hide()
  await maybeOfferStoreReview()
  return alert().title !== null
}

/** The buttons are "later", "already rated" and "rate now". */
async function press(button: number): Promise<void> {
  alert().buttons[button]?.onPress?.()
  await settle()
}

beforeEach(async () => {
  operations.heal()
  operations.forgetCalls()
  await kv.remove('store_review_rated')
  await kv.remove('store_review_last_asked_at')
})

it.each([
  ['29.9 days ago', () => Date.now() - 29.9 * DAY_MS, false],
  ['30 days ago', () => Date.now() - 30 * DAY_MS, true],
  ['in the future', () => Date.now() + DAY_MS, false],
  ['at no time that can be read', () => 'soon', true],
])('asked %s, it offers again: %p', async (_, lastAsked, again) => {
  await kv.set('store_review_last_asked_at', String(lastAsked()))
  expect(await offers()).toBe(again)
})

it('asks once in a while until the user has rated', async () => {
  expect([await offers(), await offers()]).toEqual([true, false])
  await kv.remove('store_review_last_asked_at')
  await offers()
  await press(1)
  await kv.remove('store_review_last_asked_at')
  expect(await offers()).toBe(false)
})

it('opens the store where the phone has no review of its own, or refuses it', async () => {
  const opened = () => operations.calls('links.open').length
  await offers()
  await press(2)
  expect(opened()).toBe(0)
  operations.fail('review.request')
  await press(2)
  expect(opened()).toBe(1)
})

it('asks nothing when the phone cannot say whether it may', async () => {
  operations.fail('stores.kv.get')
  expect(await offers()).toBe(false)
})
