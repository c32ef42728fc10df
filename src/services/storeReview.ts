import {STORE_URL} from '@/api/storeLinks'
import {DAY_MS} from '@/data/durations'
import {translate} from '@/i18n'
import {showAppAlert} from '@/platform/dialogs/alert'
import {links} from '@/platform/links'
import {review} from '@/platform/review'
import {kv} from '@/platform/stores'

const RATED_KEY = 'store_review_rated'
const LAST_ASKED_KEY = 'store_review_last_asked_at'
const PAUSE_DAYS = 30

const remember = (key: string, text: string) => kv.set(key, text).catch(() => {})
const rememberAsking = () => remember(LAST_ASKED_KEY, String(Date.now()))

/** Asks a satisfied user for a rating: at most once in 30 days, and never again once given. */
export async function maybeOfferStoreReview(): Promise<void> {
  if (!(await mayAsk().catch(() => false))) return
  await rememberAsking()

  showAppAlert(translate('feedback.store_review_title'), translate('feedback.store_review_body'), [
    {text: translate('feedback.store_review_later'), style: 'cancel'},
    {
      text: translate('feedback.store_review_already_rated'),
      onPress: () => remember(RATED_KEY, '1'),
    },
    {text: translate('feedback.store_review_cta'), onPress: openNativeReviewOrStore},
  ])
}

async function mayAsk(): Promise<boolean> {
  const [rated, lastAsked] = await Promise.all([kv.get(RATED_KEY), kv.get(LAST_ASKED_KEY)])
  if (rated === '1') return false
  // What isn't a number never holds the question back.
  return !lastAsked || !((Date.now() - Number(lastAsked)) / DAY_MS < PAUSE_DAYS)
}

async function openNativeReviewOrStore(): Promise<void> {
  await rememberAsking()
  try {
    if (await review.available()) return await review.request()
  } catch {
    // The store's page serves as well.
  }
  await links.open(STORE_URL).catch(() => {})
}
